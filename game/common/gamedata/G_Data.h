#pragma once
#include <array>
#include <string>
#include <vector>

#include "game/common/gamedata/GameDataTypes.h"

namespace game {

// A slot of the game data store. It holds an int, a float and a string, which are independent of each other. A random
// offset is added to the numbers in memory, to make cheating harder.
class G_Data {
 public:
  G_Data();
  void setVal(int);
  void setVal(float);
  void setVal(const std::string&);
  void addVal(int);
  void addVal(float);
  // By default, each of these functions returns the value of its own type, even if a value of another type was written
  // last. With `tryParse`, it converts the value that was written last; a string that isn't a number becomes 0.
  int getVali(bool tryParse = false) const;
  float getValf(bool tryParse = false) const;
  std::string getValstr(bool tryParse = false) const;
  G_ValueType getValueType() const { return mType; }
  int GetInt() const;
  void SetInt(int);
  float GetFloat() const { return fVal - float(FLAG); }
  void SetFloat(float v) { fVal = v + float(FLAG); }
  void Reset();            // sets everything to 0 or an empty string, including the sub-slots
  G_Data& sub(int index);  // creates the sub-slots up to `index` if necessary

  std::vector<G_Data> list;  // sub-slots: further values, which are accessed by index

 private:
  int FLAG;  // random offset that is added to `iVal` and `fVal`
  int iVal;
  float fVal;
  std::string sVal;
  G_ValueType mType = G_ValueType::Int;
};

struct G_DataInfo {
  std::array<G_Data, 151> data;
};

}  // namespace game
