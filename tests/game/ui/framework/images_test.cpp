/*
 * Checks how sprites are found in atlases and animated, and how pictures are downloaded and
 * cached. The sprite tests write small atlas files and record the sprite shown at regular moments.
 * The download tests run a local file server and count its requests, which tells whether a picture
 * came from memory, from a file or from the network. Answers arrive while frames are running, so
 * these tests must keep the world going until a requester has heard enough.
 */
#include "engine/data/Templates.h"
#include "engine/picture/Picture.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/images/TextureTool.h"
#include "tests/game/common/FileServer.h"
#include "tests/game/common/Fixture.h"

namespace game {

// ---- Sprites -------------------------------------------------------------------------------------
struct SpriteNames : Game {
  // The size depends on the atlas (10 x 10 in "One", 40 x 20 elsewhere), so a test can tell from
  // which one a sprite was taken.
  void writeAtlas(const std::string& name, const std::vector<std::string>& sprites) {
    std::string text = "<object name='" + name + "'><AtlasMap mAtalsName='" + name + "'><spriteList>";
    for (auto& s : sprites) text += "<Sprite name='" + s + "' rect='0 0 " + (name == "One" ? "10 10" : "40 20") + "'/>";
    writeContent("UI/Atals/" + name + ".xml", text + "</spriteList></AtlasMap></object>");
  }
  // Returns one character per sample: the last one of the sprite's name, or "-" as long as the
  // animation hasn't replaced the initial sprite. The first sample is taken after `every` seconds,
  // not at 0.
  static std::string play(const std::string& animation, double seconds, double every = 0.25) {
    auto o = readTree("<object name='Ani'><Image sprite='-'/>" + animation + "</object>", "test");
    auto image = copy(o)->get<Image>();
    std::string shown;
    for (double t = 0; t < seconds; t += every) {
      for (int i = 0; i < int(every * 100); ++i) world.frame(0.01);
      shown += image->sprite.back();
    }
    return shown;
  }
};

TEST_F(SpriteNames, AreFoundInAllAtlasesInOrder) {
  // Must come before the atlases are written, since it tests the messages for a sprite that
  // doesn't exist.
  EXPECT_FALSE(ImageUtil::GetSprite("t_b"));
  EXPECT_TRUE(hasLogged("在Images下面没有找到图片资源"));
  EXPECT_TRUE(hasLogged("在Images文件夹下面没有找到:t_b的图片资源"));
  writeAtlas("One", {"t_b", "t_a", "other"});
  writeAtlas("Two", {"t_c", "t_b"});
  // Names follow the order of the atlases and then the order within each; "t_b" is in both but is
  // listed once.
  EXPECT_EQ(ImageUtil::GetSpriteWithPrefix("t_"), (std::vector<std::string>{"t_b", "t_a", "t_c"}));
  EXPECT_EQ(ImageUtil::GetSprite("t_b")->size(), (Vec2{40, 20}));  // the later atlas wins
  EXPECT_EQ(ImageUtil::GetSpritesAt("One")->size(), 3u);
  EXPECT_FALSE(ImageUtil::GetSpritesAt("Three"));
}

TEST_F(SpriteNames, AnimateAtConfiguredSpeed) {
  writeAtlas("Frames", {"f0", "f1", "f2"});
  struct Case {
    std::string animation, shown;
  };
  // At 2 frames per second a sprite lasts two samples. The first change comes after 0.5 s and
  // already shows f1, which explains "--11"; f0 appears only after f2, and without a loop the
  // animation stops there. The other times, such as 0.49, avoid changes at the very moment of a
  // sample.
  const Case cases[] = {
      {"<ImageSpriteAnimation imagePrefix='f' m_fps='2'/>", "--11220011"},
      {"<ImageSpriteAnimation imagePrefix='f' m_fps='2' m_loop='false'/>", "--11220000"},
      {"<ImageSpriteAnimation imagePrefix='f' m_fps='0'/>", "----------"},
      {"<ToggleSpriteAni Target='.' SrcSpriteNames='f0; f1' ChangeTime='0.49'/>", "0110011001"},
      {"<ImageAnimation ImageNames='f0; f1' delyTime='0.3' inTime='0.5'/>", "-110000000"},
      {"<ImageAnimIgnoreTimeScale ImageName='f0; f1; f2' period='0.45'/>", "0112200000"},
  };
  for (auto& c : cases) EXPECT_EQ(play(c.animation, 2.5), c.shown) << c.animation;
  // With time stopped, only an animation that ignores the scale can advance. The scale is global
  // and must be set back for later tests.
  Time::scale = 0;
  EXPECT_EQ(play("<ImageAnimIgnoreTimeScale IgnoreTimeScale='true' ImageName='f0; f1' period='0.45'/>", 1), "0110");
  Time::scale = 1;
}

// ---- Downloads -----------------------------------------------------------------------------------
class Requester final : public Component, public IDownTexture {
 public:
  COMPONENT(Requester, Component)
  std::vector<int> widths;  // width of each received texture; 0 if no valid picture was received
  // An inactive requester must not be called, which the test of the hidden one relies on.
  bool IsActive() override { return isLive(); }
  void TextureComplete(const std::string&, Ref<Texture> data) override { widths.push_back(data ? data->width : 0); }
};
REGISTER(Requester)

struct Downloads : Game {
  FileServer server;
  void SetUp() override {
    Game::SetUp();
    server.put("picture", Picture::png(3, 2, std::vector<Colour8>(6)));
    server.put("wide", Picture::png(5000, 1, std::vector<Colour8>(5000)));
    server.put("page", "<html></html>");
  }

  // Frames deliver the answers, and the pauses give the transfer real time. Gives up silently
  // after 1000 rounds, at least 5 s, so callers must check the result themselves.
  static void waitFor(const Requester& requester, size_t answers) {
    for (int i = 0; i < 1000 && requester.widths.size() < answers; ++i) {
      world.frame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
  }
};

TEST_F(Downloads, HappenOnceAndAreCachedInFile) {
  auto a = make<Requester>(), b = make<Requester>(), hidden = make<Requester>();
  std::string url = server.address + "picture";
  // Four requests for one address cause one download. `a` asks twice but is told once, and
  // `hidden` is switched off before the answer comes.
  for (auto& requester : {a, b, a, hidden}) TextureTool::DownTexture(url, requester);
  hidden->object().setActive(false);
  waitFor(*b, 1);
  EXPECT_EQ(a->widths, std::vector<int>{3});
  EXPECT_EQ(b->widths, std::vector<int>{3});
  EXPECT_TRUE(hidden->widths.empty());
  TextureTool::DownTexture(url, a);  // already in memory, so `TextureComplete` is called immediately
  EXPECT_EQ(a->widths.size(), 2u);

  // Clears the textures in memory, so the next answer has to come from the file. The server's
  // count stays at 1.
  clearWorld();  // simulates a restart
  world.frame(0);
  a = make<Requester>();
  TextureTool::DownTexture(url, a);
  waitFor(*a, 1);
  EXPECT_EQ(a->widths, std::vector<int>{3});
  EXPECT_EQ(server.asked("picture"), 1);

  // Damages the cached file. This shows only after the tool has been destroyed, because until then
  // the texture in memory would be used. The new tool has to notice the damage and download the
  // picture again, hence the second request.
  std::string file = TextureTool::Instance()->path + std::to_string(TextureTool::hashOf(url));
  Files::write(file, "damaged");
  TextureTool::DownTexture(url + "2", a);
  world.frame(0.01);
  destroyNow(refTo(&TextureTool::Instance()->object()));  // destroyed during a download
  TextureTool::DownTexture(url, a);
  waitFor(*a, 2);
  EXPECT_EQ(a->widths.back(), 3);
  EXPECT_EQ(server.asked("picture"), 2);
}

TEST_F(Downloads, StoreOnlyValidPictures) {
  auto a = make<Requester>();
  size_t answers = 0;
  // Each failure is answered too, with no texture, so a requester never waits in vain: a page
  // instead of a picture, a missing file, a picture that is too wide, a local address and an empty
  // one.
  for (std::string url : {server.address + "page", server.address + "gone", server.address + "wide",
                          "file://" + content + "/UI/Atals/Pages/Common1.png", std::string()}) {
    TextureTool::DownTexture(url, a);
    waitFor(*a, ++answers);
    EXPECT_EQ(a->widths.back(), 0) << url;
  }
  // A stored failure would be served again later and hide a picture that has become available.
  EXPECT_TRUE(Files::list(TextureTool::Instance()->path).empty());
  TextureTool::DownTexture(server.address + "page", a);  // downloaded again
  waitFor(*a, ++answers);
  EXPECT_EQ(server.asked("page"), 2);
}

// The file names must not change, or all cached pictures would be downloaded again.
TEST(ImageCache, DerivesFileNameFromUrl) {
  EXPECT_EQ(TextureTool::hashOf("abc"), 1099313834);
  EXPECT_EQ(TextureTool::hashOf(""), 371857150);
  // Characters outside ASCII must contribute to the hash, or different addresses would share one
  // file.
  EXPECT_NE(TextureTool::hashOf("图"), TextureTool::hashOf("片"));
}

}  // namespace game
