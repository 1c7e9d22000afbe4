// The products of builds for app stores: a list for each store, in the scene.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/core/Names.h"
#include "engine/data/Json.h"
#include "game/common/Common.h"

namespace game {

ENUM(EnumChargeType, GooglePlay, MI, OPPO, HUAWEI, SAMSUNG, VIVO)

struct QV_ChargeItem {  // as the store's payment screen shows it
  RECORD(QV_ChargeItem, chargeIndex, chargeAmount, chargeName, chargeDesc, isMonth, mType)
  int chargeIndex = 0;
  float chargeAmount = 0;
  std::string chargeName, chargeDesc;
  bool isMonth = false;
  EnumChargeType mType{};
};
struct QVChargeConfigGroup {
  RECORD(QVChargeConfigGroup, desc, code, items)
  std::string desc, code;  // a store's or a country's name, and the latter's code
  std::vector<QV_ChargeItem> items;
  std::optional<QV_ChargeItem> find(int index) const;
};

class QV_ChargeConfigBase : public Component {
 public:
  COMPONENT(QV_ChargeConfigBase, Component, mGoup, getAllNormalCharges, getAllMonthCharges, getAllChargeIds)
  QVChargeConfigGroup mGoup;
  std::optional<QV_ChargeItem> findByChargeIndex(int index) const { return mGoup.find(index); }
  std::vector<std::string> getAllNormalCharges() const { return names(false); }
  std::vector<std::string> getAllMonthCharges() const { return names(true); }
  std::vector<int> getAllChargeIds() const;

 private:
  std::vector<std::string> names(bool isMonth) const;
};
class QV_HUAWEIChargeConfig final : public QV_ChargeConfigBase {
 public:
  COMPONENT(QV_HUAWEIChargeConfig, QV_ChargeConfigBase)
  QV_HUAWEIChargeConfig() { mGoup.desc = "华为"; }
};
class QV_MIChargeConfig final : public QV_ChargeConfigBase {
 public:
  COMPONENT(QV_MIChargeConfig, QV_ChargeConfigBase)
  QV_MIChargeConfig() { mGoup.desc = "小米"; }
};
class QV_SAMSUNGChargeConfig final : public QV_ChargeConfigBase {
 public:
  COMPONENT(QV_SAMSUNGChargeConfig, QV_ChargeConfigBase)
  QV_SAMSUNGChargeConfig() { mGoup.desc = "三星"; }
};
class QV_VIVOChargeConfig final : public QV_ChargeConfigBase {
 public:
  COMPONENT(QV_VIVOChargeConfig, QV_ChargeConfigBase)
  QV_VIVOChargeConfig() { mGoup.desc = "VIVO"; }
};

class QV_OppoChargeConfig final : public Component {  // has a list for each country
 public:
  COMPONENT(QV_OppoChargeConfig, Component, mGoupIN, mGoupID, mGoupTW, mGoupVN, mGoupTH, mGoupPH, mGoupMY,
            isValidCountry, resetNames, validCharges, validToQV, saveToLocal)
  QVChargeConfigGroup mGoupIN, mGoupID, mGoupTW, mGoupVN, mGoupTH, mGoupPH, mGoupMY;
  QV_OppoChargeConfig() { resetNames(); }
  void onCreate() override;

  static std::optional<QV_ChargeItem> findByChargeIndex(const std::string& code, int index);  // else Taiwan's
  bool isValidCountry(std::string code) const;                                                // in any case of letters
  void resetNames();

  // ---- For whoever writes the lists: what is wrong goes to the log ----
  void validCharges() const;
  void validToQV() const;
  void saveToLocal() const;
  static Json readDatas(const QVChargeConfigGroup&);

 private:
  std::vector<const QVChargeConfigGroup*> groups() const;
};

class R3DPayConfig final : public Component {  // the build's own list, and the store it is for
 public:
  struct PayItem {  // a product, with its name and price in three stores
    RECORD(PayItem, chargeId, isMonthly, displayName, qvName, qvPrice, miName, miPrice, iosName, iosPrice)
    int chargeId = 0;
    bool isMonthly = false;
    std::string displayName, qvName;
    float qvPrice = 0;
    std::string miName;
    float miPrice = 0;
    std::string iosName;
    float iosPrice = 0;
  };
  COMPONENT(R3DPayConfig, Component, tag, QVPayItems, mChargeType, writeToLocal, loadFromConfig, doInit)
  std::string tag;  // names the list's file
  std::vector<PayItem> QVPayItems;
  EnumChargeType mChargeType = EnumChargeType::GooglePlay;
  static inline std::map<int, PayItem> payIndexMaps;
  void onCreate() override;

  static Ref<R3DPayConfig> getInstance();
  void doInit();
  static std::optional<QV_ChargeItem> GetPayItem(int chargeIndex);
  std::vector<std::string> getAllNormalCharges() const { return names(false); }
  std::vector<std::string> getAllMonthCharges() const { return names(true); }
  std::vector<int> __getAllChargeIds() const;
  static std::vector<int> getAllChargeIds();
  static std::vector<std::string> getAllCharges(bool isMonth);

  void writeToLocal() const;
  void loadFromConfig();

 private:
  std::vector<std::string> names(bool isMonth) const;
  std::string path() const;
};

class R3DPayCallback final : public Component {  // hears from a store's own service
 public:
  COMPONENT(R3DPayCallback, Component, OnSuccess, OnFail)
  CallBack_Void_S OnSuccessEvt;
  std::function<void(const std::string& goodsId, const std::string& msg)> OnFailEvt;
  void onCreate() override { object().keepOnLoad(); }
  void OnSuccess(std::string goodsId);  // messages
  void OnFail(std::string data);
};

}  // namespace game
