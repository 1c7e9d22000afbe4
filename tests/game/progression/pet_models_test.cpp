#include <arpa/inet.h>
#include <sys/socket.h>

#include <map>
#include <thread>

#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "engine/motion/Animator.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetDownload.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelCtrl.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/pets/PetRewardManager.h"
#include "game/progression/pets/SkillShow.h"
#include "tests/game/progression/Progression.h"

namespace game {

// A web server for the given files. Returns 404 for unknown paths and never answers requests for empty files.
class BundleServer {
 public:
  explicit BundleServer(std::map<std::string, std::string> files) : files_(std::move(files)) {
    listener_ = ::socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in at{};
    at.sin_family = AF_INET;
    at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof at;
    auto* address = reinterpret_cast<sockaddr*>(&at);
    if (::bind(listener_, address, size) || ::listen(listener_, 8) || ::getsockname(listener_, address, &size))
      throw std::runtime_error("the test server can't open a port");
    url = "http://127.0.0.1:" + std::to_string(ntohs(at.sin_port)) + "/";
    thread_ = std::thread([this] {
      for (int s; (s = ::accept(listener_, nullptr, nullptr)) >= 0;) answer(s);
    });
  }
  ~BundleServer() {
    ::shutdown(listener_, SHUT_RDWR);
    thread_.join();
    ::close(listener_);
    for (int s : silent_) ::close(s);
  }
  std::string url;
  std::atomic<int> asked = 0;

 private:
  void answer(int s) {
    char request[4096];
    std::string text(request, size_t(std::max<ssize_t>(::recv(s, request, sizeof request, 0), 0)));
    ++asked;
    size_t from = text.find('/') + 1;
    auto file = files_.find(text.substr(from, text.find(' ', from) - from));
    if (file != files_.end() && file->second.empty()) return silent_.push_back(s);
    bool isFound = file != files_.end();
    std::string body = isFound ? file->second : "",
                head = std::string("HTTP/1.1 ") + (isFound ? "200 OK" : "404 Not Found") +
                       "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n";
    ::send(s, (head + body).data(), head.size() + body.size(), MSG_NOSIGNAL);
    ::close(s);
  }
  int listener_;
  std::map<std::string, std::string> files_;
  std::vector<int> silent_;
  std::thread thread_;
};

struct PetModels : Progression {
  Ref<PetManager> pets;
  Ref<PetModelManager> models;
  void begin(bool isLocal, const std::string& server = "") {
    start();
    make<PetRewardManager>();
    models = make<PetModelManager>();
    models->isLoadLocal = isLocal;
    pets = make<PetManager>();
    pets->Initialize(std::make_shared<DefaultPetInfImpl>());
    models->m_ServerURL = server + "V1/";
  }
  static void wait(const std::function<bool()>& isOver) {
    for (int i = 0; i < 500 && !isOver(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      world.frame(0.01);
    }
    EXPECT_TRUE(isOver());
  }
  void load(int pet) {
    Ref<RunningRoutine> download = models->startRoutine("LoadPetAsset", pet);
    wait([=] { return !download; });
  }
  static std::string bundle(int n, const std::string& model) {
    std::string number = std::to_string(n);
    return "<object name='pet" + number + "'><object name='Pet_UI_" + number +
           "'/><template source='Pets/Model/Round' " + "name='Pet_Game_" + number + "'>" + model +
           "</template></object>";
  }
  static std::string file(int n) { return "V1/pet" + std::to_string(n) + ".korvat3d"; }
};

TEST_F(PetModels, AreDownloadedOncePerVersion) {
  BundleServer server({{file(2), bundle(2, "<object name='Hat'/>")},
                       {file(3), ""},
                       {file(4), "no bundle"},
                       {file(5), bundle(5, "<PetModelManager/>")},
                       {file(6), bundle(6, "<PetUIEffect Effect='@Players/Player'/>")},
                       {file(7), bundle(7, "<template source='Players/Player'/>")},
                       {file(8), "<object name='pet8'><object name='Pet_UI_8'/></object>"}});
  begin(false, server.url);
  EXPECT_TRUE(models->GetPetModel(31, ModelType::GAME));
  EXPECT_FALSE(models->GetPetModel(32, ModelType::GAME));
  EXPECT_EQ(models->GetNullModelCount(), 17);
  load(32);
  auto pet = models->GetPetModel(1, ModelType::GAME);
  ASSERT_TRUE(pet);
  EXPECT_TRUE(pet->child(0)->find("Hat"));
  EXPECT_TRUE(models->m_PetAssetFromWWW->isDone());

  for (int refused : {34, 35, 36, 37, 38, 39}) {
    load(refused);
    EXPECT_FALSE(models->IsLoadPetModel(refused)) << refused;
    EXPECT_NE(models->m_PetAssetFromWWW->error(), "");
    EXPECT_TRUE(hasLogged("LoadFromCache ----->"));
  }
  EXPECT_EQ(Files::list(Files::dataFolder + "/Pets").size(), 1u) << "invalid files must not be stored";

  Ref<RunningRoutine> silent = models->startRoutine("LoadPetAsset", 33);
  wait([&] { return server.asked == 8; });
  models->CancelDownLoadPetAsset();
  world.frame(0.01);
  EXPECT_FALSE(silent);
  EXPECT_FALSE(models->IsLoadPetModel(33));

  begin(false, server.url);
  load(32);
  EXPECT_TRUE(models->IsLoadPetModel(32));
  EXPECT_EQ(server.asked, 8) << "must be loaded from the stored file";
  begin(false, server.url);
  Files::write(Files::dataFolder + "/Pets/pet2.korvat3d.1", "<object name='pet2'/>");  // a stored file without models
  load(32);
  EXPECT_EQ(server.asked, 9);
  EXPECT_TRUE(models->IsLoadPetModel(32));
  begin(false, server.url);
  pets->GetPetConfig(32)->m_Version = 2;
  load(32);
  EXPECT_EQ(server.asked, 10);
}

TEST_F(PetModels, AreAvailableForOwnedPetMissingInUpdate) {
  update("petConfigList", "<PetConfig><m_PetId>31</m_PetId></PetConfig>");
  begin(true);
  EXPECT_FALSE(models->GetPetModel(34, ModelType::GAME));
  give(ItemID(34), 1);
  EXPECT_TRUE(models->GetPetModel(34, ModelType::GAME));
}

TEST_F(PetModels, AreDownloadedWithEggAndOnNextStart) {
  std::map<std::string, std::string> files{{file(2), bundle(2, "")}};
  BundleServer server(files);
  begin(false, server.url);
  bool isOpen = false;
  EXPECT_FALSE(PetRewardManager::SharedPetRewardManager()->OpenEgg(1, [&] { isOpen = true; }));
  wait([&] { return isOpen; });
  EXPECT_TRUE(models->IsLoadPetModel(32));
  begin(false, server.url);
  wait([&] { return models->IsLoadPetModel(32); });

  bool isOver = false;
  models->InitAllPetPrefabs([&] { isOver = true; });
  wait([&] { return isOver; });
  EXPECT_EQ(models->loadIndex, 16);
  EXPECT_EQ(models->GetNullModelCount(), 16) << "the server has no other models";
}

TEST_F(PetModels, ShowStageOfPet) {
  begin(true);
  EXPECT_TRUE(models->IsAllPetLoaded());
  pets->GetPetAttribute(33)->m_EvoLevel = 2;
  auto inRun = models->GetPetModel(33, ModelType::GAME);
  auto shown = [&](int stage) { return inRun->child(0)->find("pet/level" + std::to_string(stage))->isSelfActive(); };
  EXPECT_TRUE(!shown(1) && shown(2) && !shown(3));
  inRun->get<PetModelCtrl>()->ShowNextModel();
  EXPECT_TRUE(!shown(2) && shown(3));

  auto inMenu = models->GetPetModel(33, ModelType::UI);
  EXPECT_EQ(inMenu->child(0)->find("Body")->layer, Layer::UI);
  auto moves = inMenu->get<PetAnimsCtrl>();
  moves->PlayUISelect(33, true);
  world.frame(0.1);
  world.frame(0.1);
  EXPECT_TRUE(moves->petUIEffect->Effect->isActive());
  EXPECT_EQ(moves->petAnimator->current().name, "Show");
  moves->HideUIEffect();
  EXPECT_FALSE(moves->petUIEffect->Effect->isActive());
  moves->ShowEvoPart(PetEvoQuality::S);
  EXPECT_TRUE(moves->petUIEffect->EvoObjS->isActive() && !moves->petUIEffect->EvoObjA->isActive());
}

TEST_F(PetModels, DemonstrateSkillOnDummies) {
  begin(true);
  auto moves = models->GetPetModel(33, ModelType::UI)->get<PetAnimsCtrl>();
  moves->petSkillCount = 3;
  moves->petSkillInterval = 0.5f;
  moves->petSkillDuration = 0.8f;
  moves->skillCreateDelay = 0;
  auto dummy = spawn("Showroom/Dummy", Vec3{0, -1, 6}, Quat())->getInChildren<UIObstacleCtr>();
  dummy->MoveSpeed = 0;
  dummy->init(2);
  int ends = 0;
  moves->PlaySkill(33, [&] { ++ends; });
  EXPECT_EQ(moves->petAnimator->getInt("PetID"), 2);
  auto play = [](float seconds) {
    for (int i = 0; i < int(seconds * 60); ++i) world.frame(1 / 60.);
  };
  play(0.6f);
  EXPECT_EQ(dummy->tempBlood, 1);
  play(0.6f);
  EXPECT_EQ(dummy->tempBlood, 0);
  EXPECT_EQ(dummy->OnObstacleHurt(), -1);
  EXPECT_EQ(ends, 0);
  play(0.5f);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(moves->skillCtrList.size(), 2u) << "shots must be reused";
  play(2);
  EXPECT_FALSE(dummy);
  auto shot = moves->skillCtrList[0];
  moves->ResetAllSkillCtr();
  world.frame(0);
  EXPECT_FALSE(shot);
}

}  // namespace game
