#include "engine/data/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <thread>

#include "engine/core/Log.h"

namespace engine {

namespace fs = std::filesystem;

std::string Files::contentFolder = "content", Files::dataFolder = "data";

static constexpr std::string_view unfinished = ".~new";  // extension of a file that is still being written

namespace {
struct FileDescriptor {
  int number;
  explicit FileDescriptor(int n) : number(n) {}
  FileDescriptor(const FileDescriptor&) = delete;
  ~FileDescriptor() {
    if (number >= 0) ::close(number);
  }
};
}  // namespace

static bool hasNul(std::string_view path) { return path.find('\0') != path.npos; }
static std::string parentFolder(const std::string& path) {
  auto cut = path.rfind('/');
  return cut == path.npos ? "." : cut ? path.substr(0, cut) : "/";
}
static bool failed(const char* what, const std::string& path) {
  Log::error(std::string("cannot ") + what + " " + path + ": " + std::strerror(errno));
  return false;
}
static bool createParentFolder(const std::string& path) {
  std::error_code e;
  fs::create_directories(parentFolder(path), e);
  errno = e.value();
  return !e;
}
static bool writeAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    ssize_t n = ::write(file, bytes.data(), bytes.size());
    if (n < 0 && errno == EINTR) continue;
    if (n < 0) return false;
    bytes.remove_prefix(size_t(n));
  }
  return true;
}
// Makes sure that a new or renamed file survives a power failure.
static void flushParentFolder(const std::string& path) {
  FileDescriptor folder(::open(parentFolder(path).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
  if (folder.number >= 0) ::fsync(folder.number);
}

// ---- Files ---------------------------------------------------------------------------------------
std::optional<std::string> Files::read(const std::string& path) {
  if (hasNul(path)) return std::nullopt;
  FileDescriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
  struct stat about;
  if (file.number < 0 || ::fstat(file.number, &about) || !S_ISREG(about.st_mode)) return std::nullopt;
  std::string bytes(size_t(about.st_size), '\0');
  size_t have = 0;
  while (have < bytes.size()) {
    ssize_t n = ::read(file.number, bytes.data() + have, bytes.size() - have);
    if (n < 0 && errno == EINTR) continue;
    if (n < 0) return std::nullopt;
    if (n == 0) break;
    have += size_t(n);
  }
  bytes.resize(have);
  return bytes;
}

bool Files::write(const std::string& path, std::string_view bytes) {
  errno = EINVAL;
  if (path.empty() || hasNul(path) || !createParentFolder(path)) return failed("write", path);
  std::string beside = path + std::string(unfinished);
  {
    // A file with this name may be left over from a program that was killed, or may be a link to another file.
    ::unlink(beside.c_str());
    FileDescriptor file(::open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0644));
    if (file.number < 0) return failed("write", path);
    if (!writeAll(file.number, bytes) || ::fsync(file.number)) {
      failed("write", path);
      ::unlink(beside.c_str());
      return false;
    }
  }
  if (::rename(beside.c_str(), path.c_str())) {
    failed("write", path);
    ::unlink(beside.c_str());
    return false;
  }
  flushParentFolder(path);
  return true;
}

bool Files::append(const std::string& path, std::string_view bytes) {
  if (path.empty() || hasNul(path) || !createParentFolder(path)) return false;
  FileDescriptor file(::open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_NOFOLLOW | O_CLOEXEC, 0644));
  return file.number >= 0 && writeAll(file.number, bytes);
}

bool Files::remove(const std::string& path) { return !hasNul(path) && !::unlink(path.c_str()); }

bool Files::move(const std::string& from, const std::string& to) {
  errno = EINVAL;
  bool isMoved = !hasNul(from) && !hasNul(to) && createParentFolder(to) && !::rename(from.c_str(), to.c_str());
  if (!isMoved) return failed("move", from);
  flushParentFolder(to);
  return true;
}

bool Files::exists(const std::string& path) {
  struct stat about;
  return !hasNul(path) && !::stat(path.c_str(), &about) && S_ISREG(about.st_mode);
}

std::vector<std::string> Files::list(const std::string& folder) {
  std::vector<std::string> names;
  std::error_code e;
  for (fs::directory_iterator i(folder, e), end; !e && i != end; i.increment(e)) {
    std::string name = i->path().filename().string();
    std::error_code ignored;
    if (i->is_regular_file(ignored) && !name.ends_with(unfinished)) names.push_back(std::move(name));
  }
  std::sort(names.begin(), names.end());
  return names;
}

static int lockedFolder = -1;  // file descriptor; closing it releases the lock

bool Files::lockDataFolder(bool isExclusive, bool canWait) {
  createParentFolder(dataFolder + "/");
  int folder = ::open(dataFolder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  const int retries = canWait ? 40 : 0;  // a program that has just been killed may still hold the lock for a moment
  for (int i = 0; ::flock(folder, (isExclusive ? LOCK_EX : LOCK_SH) | LOCK_NB) && errno == EWOULDBLOCK; ++i) {
    if (i == retries) return ::close(folder), false;
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  }
  lockedFolder = folder;
  return true;  // also returned if the folder can't be created, or the file system doesn't support locks
}
void Files::unlockDataFolder() { ::close(std::exchange(lockedFolder, -1)); }

bool Files::canBeShared(const std::string& path) {
  FileDescriptor file(::open(path.c_str(), O_RDWR | O_CLOEXEC));
  if (file.number < 0) return true;
  struct flock lock{};
  lock.l_type = F_RDLCK, lock.l_len = 1;
  // The last two errors mean that another program has locked the file.
  bool hasLocks = !::fcntl(file.number, F_SETLK, &lock) || errno == EAGAIN || errno == EACCES;
  void* memory = ::mmap(nullptr, 1, PROT_READ | PROT_WRITE, MAP_SHARED, file.number, 0);
  if (memory == MAP_FAILED) return false;
  ::munmap(memory, 1);
  return hasLocks;
}

bool Files::isSafeName(std::string_view s) {
  return !s.empty() && s != "." && s != ".." && s.find_first_of("/\\") == s.npos && !hasNul(s);
}

// ---- Resources -----------------------------------------------------------------------------------
static std::string contentPath(std::string_view path) {  // returns "" unless each path component is safe
  for (size_t from = 0; from <= path.size();) {
    size_t to = std::min(path.find('/', from), path.size());
    if (!Files::isSafeName(path.substr(from, to - from))) return {};
    from = to + 1;
  }
  return Files::contentFolder + "/" + std::string(path);
}
static std::string findWithExtension(std::string_view path, std::initializer_list<const char*> endings) {
  std::string whole = contentPath(path);
  if (whole.empty()) return {};
  for (auto* ending : endings)
    if (Files::exists(whole + ending)) return whole + ending;
  return {};
}

std::optional<std::string> Resources::text(std::string_view path) {
  std::string found = findWithExtension(path, {".xml", ".txt", ".json", ".bytes", ".csv", ""});
  if (found.empty()) return std::nullopt;
  auto text = Files::read(found);
  constexpr std::string_view mark = "\xEF\xBB\xBF";  // byte order mark, which some editors add to UTF-8 files
  if (text && text->starts_with(mark)) text->erase(0, mark.size());
  return text;
}
std::optional<std::string> Resources::bytes(std::string_view path) {
  std::string whole = contentPath(path);
  return whole.empty() ? std::nullopt : Files::read(whole);
}
std::string Resources::file(std::string_view path) {
  return findWithExtension(
      path, {"", ".xml", ".txt", ".json", ".bytes", ".csv", ".png", ".jpg", ".jpeg", ".ogg", ".wav", ".ttf"});
}
std::vector<std::string> Resources::list(std::string_view folder) {
  std::string whole = folder.empty() ? Files::contentFolder : contentPath(folder);
  std::vector<std::string> paths;
  if (whole.empty()) return paths;
  for (auto& name : Files::list(whole)) {
    std::string path = folder.empty() ? name : std::string(folder) + "/" + name;
    path.resize(path.size() - name.size() + std::min(name.rfind('.'), name.size()));
    if (paths.empty() || paths.back() != path) paths.push_back(std::move(path));
  }
  return paths;
}

}  // namespace engine
