/*
 * Turns text into values and values into text, guided by the run-time description of each type.
 * Reading enters through the public read, which picks a branch by kind; lists, records and
 * bindings go to helpers that call read again for their parts. A failed read returns false and
 * leaves its message in `problem`, but parts stored before the failure stay changed. Writing walks
 * the same descriptions and parts the values with the separators that reading expects.
 */
#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>

#include "engine/core/Curve.h"
#include "engine/core/Message.h"

namespace engine {

// The comma counts as a blank, so "1, 2" and "1 2" read alike as numbers.
static constexpr std::string_view blanks = " \t\r\n,";

static std::string_view trimmed(std::string_view s) {
  size_t from = std::min(s.find_first_not_of(blanks), s.size());
  s.remove_prefix(from);
  while (!s.empty() && blanks.find(s.back()) != blanks.npos) s.remove_suffix(1);
  return s;
}
// Cuts the next item off the front of `s`, along with the one separator that ends it. With ';' as
// the end, "a b; c" returns "a b" and leaves " c"; without a separator the rest is the item.
static std::string_view takeItem(std::string_view& s, std::string_view ends) {
  s.remove_prefix(std::min(s.find_first_not_of(blanks), s.size()));
  size_t end = std::min(s.find_first_of(ends), s.size());
  auto item = s.substr(0, end);
  s.remove_prefix(std::min(end + 1, s.size()));
  return item;
}
template <class V> static bool parse(std::string_view s, V& v) {
  if (s.size() > 1 && s[0] == '+') s.remove_prefix(1);
  auto r = std::from_chars(s.data(), s.data() + s.size(), v);
  // The whole text must be used up, so "12x" is refused rather than read as 12.
  return r.ec == std::errc() && r.ptr == s.data() + s.size();
}

int64_t readWhole(const Type& t, const void* p) {
  int64_t v = 0;
  std::memcpy(&v, p, t.size);
  if (!t.isSigned || t.size == 8) return v;
  // Shifting the sign bit to the top and back fills the upper bits with it: for one byte 0xFF,
  // `unused` is 56 and 255 becomes -1.
  int unused = 64 - 8 * int(t.size);
  return int64_t(uint64_t(v) << unused) >> unused;
}
// Stores the low bytes and reads them back to see whether the value survived. Writing 300 to an
// unsigned byte stores 44, so the old bytes are put back and the result is false.
bool writeWhole(const Type& t, void* p, int64_t v) {
  int64_t before = 0;
  std::memcpy(&before, p, t.size);
  std::memcpy(p, &v, t.size);
  if (readWhole(t, p) == v) return true;
  std::memcpy(p, &before, t.size);
  return false;
}

bool TextReader::fail(std::string what) {
  problem = std::move(what);
  return false;
}

bool TextReader::read(Type& t, void* p, std::string_view s) {
  // Comes before the trimming, so that a text keeps its outer blanks and commas.
  if (t.kind == Kind::Text) return *static_cast<std::string*>(p) = s, true;
  s = trimmed(s);
  auto refuse = [&](std::string_view wanted) { return fail("'" + std::string(s) + "' is no " + std::string(wanted)); };
  switch (t.kind) {
    case Kind::Bool:
      if (s != "true" && s != "false" && s != "1" && s != "0") return refuse("truth value");
      *static_cast<bool*>(p) = s == "true" || s == "1";
      return true;
    case Kind::Int: {
      int64_t v;
      if (!parse(s, v)) return refuse("whole number");
      return writeWhole(t, p, v) || refuse(std::string(t.name) + ": it is out of range");
    }
    case Kind::Real: {
      double v;
      if (!parse(s, v)) return refuse("number");
      if (t.size == 4)
        *static_cast<float*>(p) = float(v);
      else
        *static_cast<double*>(p) = v;
      return true;
    }
    case Kind::Enum: {
      int64_t v;
      // A name is tried first, then a number, so a number without a name is accepted if it fits.
      if (!t.member(s, v) && !parse(s, v)) {
        std::vector<std::string_view> names;
        for (auto& [n, value] : t.names) names.push_back(n);
        return refuse(std::string(t.name) + didYouMean(s, names));
      }
      return writeWhole(t, p, v) || refuse(t.name);
    }
    case Kind::Ref:
      return reference ? reference(t, *static_cast<RefBase*>(p), s) : fail("a reference cannot stand here");
    case Kind::List: return readList(t, p, s);
    case Kind::Record: return readRecord(t, p, s);
    case Kind::Pointer:
      if (!t.resize) return fail("a " + std::string(t.item->name) + " cannot be made here");
      // Empty text makes the pointer null; other text starts from a new default target, so nothing
      // of the old one remains.
      t.resize(p, s.empty() ? 0 : 1);
      return s.empty() || read(*t.item, t.at(p, 0), s);
    default: return fail("a " + std::string(t.name) + " cannot be read from text");
  }
}

bool TextReader::readList(Type& t, void* p, std::string_view s) {
  Kind item = t.item->kind;
  bool hasLongItems =
      item == Kind::Record || item == Kind::Text || item == Kind::Ref || item == Kind::List || item == Kind::Pointer;
  std::vector<std::string_view> items;
  while (!(s = trimmed(s)).empty()) items.push_back(takeItem(s, hasLongItems ? ";" : blanks));
  if (!t.at) return fail("a list of truth values cannot stand here");
  t.resize(p, items.size());  // once: references note places within
  for (size_t i = 0; i < items.size(); ++i)
    if (!read(*t.item, t.at(p, i), items[i])) return false;
  return true;
}

bool TextReader::readRecord(Type& t, void* p, std::string_view s) {
  if (&t == typeOf<Binding>()) return readBinding(*static_cast<Binding*>(p), s);
  if (&t == typeOf<Curve>() && s.find_first_of("+-.0123456789") == 0) {
    auto& keys = static_cast<Curve*>(p)->keys;
    return readList(*typeOf<std::vector<Curve::Key>>(), &keys, s);
  }
  t.link();
  for (auto& f : t.fields) {
    if (f.fixed || f.isProperty()) continue;
    // The last field takes all remaining text if its kind can hold several words. With a number
    // and a list of numbers as fields, "5 1 2" gives 5 and {1, 2}.
    bool takesRest = &f == &t.fields.back() &&
                     (f.type->kind == Kind::List || f.type->kind == Kind::Text || f.type->kind == Kind::Record);
    if (takesRest) return read(*f.type, f.in(p), s);
    auto item = takeItem(s, blanks);
    // Text that ends early is no error: the remaining fields keep their values.
    if (item.empty()) return true;
    if (!read(*f.type, f.in(p), item)) return false;
  }
  return trimmed(s).empty() || fail("too many values for " + std::string(t.name));
}

// For "Score:Label.show 'a b' 3" the target becomes "Score:Label", the operation "show" and the
// arguments "a b" and "3".
bool TextReader::readBinding(Binding& b, std::string_view s) {
  b = {};
  if (s.empty()) return true;
  size_t colon = s.find(':');
  if (colon == s.npos) return fail("'" + std::string(s) + "' is no binding: it lacks the ':' before the operation");
  std::string target(s.substr(0, colon));
  if (target.empty()) target = ".";
  s.remove_prefix(colon + 1);
  auto operation = takeItem(s, " \t\r\n");
  if (size_t dot = operation.rfind('.'); dot != operation.npos) {
    target += ":" + std::string(operation.substr(0, dot));
    operation.remove_prefix(dot + 1);
  }
  b.operation = operation;
  while (!(s = trimmed(s)).empty()) {
    bool isQuoted = s[0] == '\'';
    s.remove_prefix(isQuoted);
    // A comma doesn't end an argument, so 1,2 stays one. If the closing quote is absent, the
    // argument runs to the end.
    size_t end = std::min(s.find_first_of(isQuoted ? "'" : " \t\r\n"), s.size());
    b.arguments.emplace_back(s.substr(0, end));
    s.remove_prefix(std::min(end + 1, s.size()));
  }
  if (b.arguments.size() > 3) return fail("a binding takes up to three arguments");
  return read(*typeOf<Ref<Object>>(), &b.target, target);
}

template <class V> static std::string shortest(V v) {
  char buffer[40];
  return {buffer, std::to_chars(buffer, buffer + sizeof buffer, v).ptr};
}

std::string writeText(const Type& t, const void* p) {
  switch (t.kind) {
    case Kind::Bool: return *static_cast<const bool*>(p) ? "true" : "false";
    // The cast back to unsigned matters for eight bytes, where readWhole returns a value with the
    // top bit set as negative.
    case Kind::Int: return t.isSigned ? shortest(readWhole(t, p)) : shortest(uint64_t(readWhole(t, p)));
    case Kind::Real:
      return t.size == 4 ? shortest(*static_cast<const float*>(p)) : shortest(*static_cast<const double*>(p));
    case Kind::Text: return *static_cast<const std::string*>(p);
    case Kind::Enum: {
      auto name = t.memberName(readWhole(t, p));
      return name.empty() ? shortest(readWhole(t, p)) : std::string(name);
    }
    case Kind::List:
    case Kind::Pointer: {
      std::string s;
      // Depends on the order of Kind: List and the kinds after it are parted by ';', as readList
      // expects.
      bool isLong = t.item->kind >= Kind::List || t.item->kind == Kind::Text;
      for (size_t i = 0, n = t.at ? t.count(p) : 0; i < n; ++i)
        s += (i ? isLong ? "; " : " " : "") + writeText(*t.item, t.at(const_cast<void*>(p), i));
      return s;
    }
    case Kind::Record: {
      const_cast<Type&>(t).link();
      std::string s;
      // Skips the same fields as readRecord, so that values and fields line up when the text is
      // read again.
      for (auto& f : t.fields)
        if (!f.fixed && !f.isProperty()) s += (s.empty() ? "" : " ") + writeText(*f.type, f.in(p));
      return s;
    }
    default: return {};
  }
}

std::vector<std::string> splitText(std::string_view text, char at) {
  std::vector<std::string> parts;
  for (;;) {
    size_t end = text.find(at);
    // If `at` isn't found, `end` is npos and substr takes the rest. Empty text therefore gives one
    // empty part, and "a," split at ',' gives two parts.
    parts.emplace_back(text.substr(0, end));
    if (end == text.npos) return parts;
    text.remove_prefix(end + 1);
  }
}

}  // namespace engine
