// Reads SQLite files (https://www.sqlite.org/fileformat2.html). Supports only what a table of keys and values needs.
#include <cmath>
#include <cstdint>
#include <cstring>
#include <optional>
#include <vector>

#include "engine/data/SettingsRows.h"

namespace engine {

namespace {

using Bytes = std::string_view;

uint64_t number(Bytes bytes, size_t at, size_t size = 4) {  // reads a big-endian number; returns 0 beyond the end
  if (at > bytes.size() || size > bytes.size() - at) return 0;
  uint64_t v = 0;
  for (char c : bytes.substr(at, size)) v = v << 8 | uint8_t(c);
  return v;
}
uint64_t readVarint(Bytes& from) {
  uint64_t v = 0;
  for (int i = 0; i < 9 && !from.empty(); ++i) {
    auto byte = uint8_t(from[0]);
    from.remove_prefix(1);
    if (i == 8) return v << 8 | byte;
    v = v << 7 | (byte & 127);
    if (byte < 128) break;
  }
  return v;
}

// ---- The log file: changes that aren't in the database file yet ----------------------------------
constexpr size_t logHeaderSize = 32, frameHeaderSize = 24;

struct Checksum {
  bool isBigEndian;
  uint32_t a = 0, b = 0;
  void add(Bytes bytes) {
    for (size_t i = 0; i + 8 <= bytes.size(); i += 8) {
      a += word(bytes, i) + b;
      b += word(bytes, i + 4) + a;
    }
  }
  uint32_t word(Bytes bytes, size_t at) const {
    auto v = uint32_t(number(bytes, at));
    return isBigEndian ? v : __builtin_bswap32(v);
  }
  bool isStoredAt(Bytes bytes, size_t at) const { return number(bytes, at) == a && number(bytes, at + 4) == b; }
};

void applyLog(std::string& file, Bytes log) {
  constexpr uint64_t magic = 0x377f0682, mostPages = 1 << 16;
  size_t pageSize = number(log, 8);
  if ((number(log, 0) & ~uint64_t(1)) != magic || pageSize < 512 || pageSize > 65536) return;
  Checksum sum{bool(number(log, 0) & 1)};
  sum.add(log.substr(0, 24));
  if (!sum.isStoredAt(log, 24)) return;
  std::vector<Bytes> frames;  // frames (changed pages) of a transaction whose end hasn't been reached yet
  for (size_t at = logHeaderSize; at + frameHeaderSize + pageSize <= log.size(); at += frameHeaderSize + pageSize) {
    Bytes frame = log.substr(at, frameHeaderSize + pageSize);
    sum.add(frame.substr(0, 8));
    sum.add(frame.substr(frameHeaderSize));
    if (frame.substr(8, 8) != log.substr(16, 8) || !sum.isStoredAt(frame, 16)) return;
    frames.push_back(frame);
    if (!number(frame, 4)) continue;
    for (Bytes done : frames) {
      uint64_t page = number(done, 0);
      if (page < 1 || page > mostPages) return;
      file.resize(std::max(file.size(), size_t(page) * pageSize));
      std::memcpy(file.data() + (page - 1) * pageSize, done.data() + frameHeaderSize, pageSize);
    }
    frames.clear();
  }
}

// ---- Pages ---------------------------------------------------------------------------------------
class Pages {
 public:
  explicit Pages(Bytes file) : file_(file) {
    size_t size = number(file, 16, 2);
    if (size == 1) size = 65536;
    bool isHeaderWhole = file.starts_with("SQLite format 3") && size >= 512 && !(size & (size - 1));
    if (isHeaderWhole) {
      pageSize_ = size;
      usablePageSize_ = size - number(file, 20, 1);
    }
    shouldSkip_.resize(file.size() / pageSize_ + 1);
  }
  SettingsRows rows() {
    constexpr uint32_t root = 2;  // first page of the settings table, which is the only table
    readTree(root);
    // Also reads pages that can't be reached because of a damaged page, but not free pages, which may contain old rows.
    skipFreePages();
    for (uint32_t n = root; n < shouldSkip_.size(); ++n) readTree(n);
    return std::move(rows_);
  }

 private:
  Bytes page(uint64_t n) const {
    return n >= 1 && n < shouldSkip_.size() ? file_.substr((n - 1) * pageSize_, pageSize_) : Bytes();
  }
  void skipFreePages() {
    for (uint64_t trunk = number(file_, 32); trunk && trunk < shouldSkip_.size() && !shouldSkip_[trunk];) {
      shouldSkip_[trunk] = true;
      Bytes list = page(trunk);
      for (uint64_t i = 0, count = std::min<uint64_t>(number(list, 4), pageSize_ / 4); i < count; ++i)
        if (uint64_t leaf = number(list, 8 + i * 4); leaf < shouldSkip_.size()) shouldSkip_[leaf] = true;
      trunk = number(list, 0);
    }
  }
  void readTree(uint64_t n) {
    constexpr char inner = 2, leaf = 10;
    Bytes p = page(n);
    if (p.empty() || shouldSkip_[n] || (p[0] != inner && p[0] != leaf)) return;
    shouldSkip_[n] = true;
    size_t cells = p[0] == inner ? 12 : 8;
    for (size_t i = 0; i < number(p, 3, 2) && cells + i * 2 + 2 <= p.size(); ++i) {
      size_t at = number(p, cells + i * 2, 2);
      if (at >= p.size()) continue;
      Bytes cell = p.substr(at);
      if (p[0] == inner) {
        readTree(number(cell, 0));
        cell.remove_prefix(std::min<size_t>(4, cell.size()));
      }
      if (auto record = payload(cell)) readRow(*record);
    }
    if (p[0] == inner) readTree(number(p, 8));
  }
  std::optional<std::string> payload(Bytes cell) const {  // a long database row continues on other pages
    uint64_t size = readVarint(cell);
    if (size > file_.size()) return std::nullopt;
    size_t most = (usablePageSize_ - 12) * 64 / 255 - 23, least = (usablePageSize_ - 12) * 32 / 255 - 23, here = size;
    if (size > most) {
      here = least + (size - least) % (usablePageSize_ - 4);
      if (here > most) here = least;
    }
    std::string record(cell.substr(0, here));
    uint64_t next = size > most ? number(cell, here) : 0;
    while (record.size() < size) {
      Bytes more = page(next);
      if (more.empty()) return std::nullopt;
      record += more.substr(4, std::min(usablePageSize_ - 4, size - record.size()));
      next = number(more, 0);
    }
    return record;
  }
  void readRow(Bytes record) {
    Bytes all = record;
    size_t header = readVarint(record);
    uint64_t keyKind = readVarint(record), valueKind = readVarint(record);
    bool isText = keyKind >= 13 && keyKind % 2 == 1;
    if (!isText || header > all.size() || size_t(record.data() - all.data()) != header) return;
    size_t keySize = (keyKind - 13) / 2;
    if (keySize > record.size()) return;
    if (auto v = value(valueKind, record.substr(keySize))) rows_.emplace(record.substr(0, keySize), *v);
  }
  static std::optional<SettingsValue> value(uint64_t kind, Bytes bytes) {
    constexpr size_t sizes[] = {0, 1, 2, 3, 4, 6, 8, 8, 0, 0};
    bool isNumber = kind < std::size(sizes);
    if (bytes.size() != (isNumber ? sizes[kind] : (kind - 12) / 2)) return std::nullopt;
    if (kind == 0) return NAN;
    if (kind == 7) return float(std::bit_cast<double>(number(bytes, 0, 8)));
    if (kind >= 8 && isNumber) return int(kind - 8);
    if (!isNumber) return std::string(bytes);
    size_t unused = 64 - bytes.size() * 8;
    return int(int64_t(number(bytes, 0, bytes.size()) << unused) >> unused);
  }

  Bytes file_;
  size_t pageSize_ = 4096, usablePageSize_ = pageSize_;
  std::vector<bool> shouldSkip_;  // whether `readTree` has to skip a page, by page number (counted from 1)
  SettingsRows rows_;
};

}  // namespace

SettingsRows recoverRows(std::string file, const std::string& log) {
  applyLog(file, log);
  return Pages(file).rows();
}

}  // namespace engine
