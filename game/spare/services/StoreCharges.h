// The products that are sold in app stores. Most stores have their own list, which is a component in the scene.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/core/Names.h"
#include "engine/data/Json.h"
#include "game/common/Common.h"

namespace game {

ENUM(EnumChargeType, GooglePlay, MI, OPPO, HUAWEI, SAMSUNG, VIVO)

// A product, as shown on the payment screen of the store.
struct QV_ChargeItem {
  RECORD(QV_ChargeItem, chargeIndex, chargeAmount, chargeName, chargeDesc, isMonth, mType)
  int chargeIndex = 0;
  float chargeAmount = 0;
  std::string chargeName, chargeDesc;
  bool isMonth = false;
  EnumChargeType mType{};
};
struct QVChargeConfigGroup {
  RECORD(QVChargeConfigGroup, desc, code, items)
  // `desc` is the name of the store or country that the list is for. `code` is the country code.
  std::string desc, code;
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

// The products of the Oppo store, which has a separate list for each country.
class QV_OppoChargeConfig final : public Component {
 public:
  COMPONENT(QV_OppoChargeConfig, Component, mGoupIN, mGoupID, mGoupTW, mGoupVN, mGoupTH, mGoupPH, mGoupMY,
            isValidCountry, resetNames, validCharges, validToQV, saveToLocal)
  QVChargeConfigGroup mGoupIN, mGoupID, mGoupTW, mGoupVN, mGoupTH, mGoupPH, mGoupMY;
  QV_OppoChargeConfig() { resetNames(); }
  void onCreate() override;

  // Uses the list for Taiwan if there is none for the country `code`.
  static std::optional<QV_ChargeItem> findByChargeIndex(const std::string& code, int index);
  bool isValidCountry(std::string code) const;  // whether there is a list for this country; ignores case
  void resetNames();

  // ---- For authors of the lists: the first two functions log mistakes ----
  void validCharges() const;
  void validToQV() const;
  void saveToLocal() const;
  static Json readDatas(const QVChargeConfigGroup&);

 private:
  std::vector<const QVChargeConfigGroup*> groups() const;
};

// The build's own list of products, and the store that the build is made for.
class R3DPayConfig final : public Component {
 public:
  // A product with its name and price in three stores.
  struct PayItem {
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
  std::string tag;  // part of the list's file name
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

// Receives payment results from a store's service.
class R3DPayCallback final : public Component {
 public:
  COMPONENT(R3DPayCallback, Component, OnSuccess, OnFail)
  CallBack_Void_S OnSuccessEvt;
  std::function<void(const std::string& goodsId, const std::string& msg)> OnFailEvt;
  void onCreate() override { object().keepOnLoad(); }
  void OnSuccess(std::string goodsId);
  void OnFail(std::string data);
};

}  // namespace game
