#pragma once
#include <array>
#include <string>
#include <vector>

#include "game/common/gamedata/GameDataTypes.h"

namespace game {

// A slot: a whole number, a number and a text side by side. The numbers are held shifted by a random offset.
class G_Data {
 public:
  G_Data();
  void setVal(int);
  void setVal(float);
  void setVal(const std::string&);
  void addVal(int);
  void addVal(float);
  // With `tryParse` the value last written, whatever its kind, is converted; text that is no number gives 0.
  int getVali(bool tryParse = false) const;
  float getValf(bool tryParse = false) const;
  std::string getValstr(bool tryParse = false) const;
  G_ValueType getValueType() const { return mType; }
  int Ival() const;
  void SetIval(int);
  float Fval() const { return fVal - float(FLAG); }
  void SetFval(float v) { fVal = v + float(FLAG); }
  void Reset();            // to 0 and the empty text, sub-slots too
  G_Data& sub(int index);  // grows `list` as far as needed

  std::vector<G_Data> list;  // sub-slots

 private:
  int FLAG;
  int iVal;
  float fVal;
  std::string sVal;
  G_ValueType mType = G_ValueType::Int;
};

struct G_DataInfo {
  std::array<G_Data, 151> data;
};

}  // namespace game
