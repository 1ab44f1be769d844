#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/ContentFiles.h"

namespace kestrune {
namespace {

TEST(Atlas, ReadsItsSpritesAndNamesAMissingOneOnce) {
  ContentFiles::Put("atlas/TrialAtlas.json", R"({"pages":["a.png","b.png"],"sprites":{
    "star":{"page":1,"rect":[1024,0,512,256],"size":[512,256],"pivot":[0.5,0],"border":[1,2,3,4]},
    "lost":{"page":2,"rect":[0,0,1,1],"size":[1,1],"pivot":[0,0],"border":[0,0,0,0]}}})");
  int lines = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++lines; });
  Atlas& atlas = Atlas::Load("TrialAtlas");
  EXPECT_EQ(lines, 1);  // a sprite on a page that is not there
  const Ref<Sprite> star = atlas.Find("star");
  EXPECT_EQ(star->uv.min, Vec2(0.5f, 0));
  EXPECT_EQ(star->uv.max, Vec2(0.75f, 0.125f));
  EXPECT_EQ(star->pivot, Vec2(0.5f, 0));
  EXPECT_TRUE(star->HasBorder());
  for (int i = 0; i < 3; ++i) EXPECT_FALSE(atlas.Find("moon"));
  EXPECT_EQ(lines, 2);
  ContentFiles::RemovePut();
}

TEST(Atlas, FindsTheSpritesOfTheInterface) {
  EXPECT_TRUE(Sprite::Find("ui_cha_red_btn")->HasBorder());
}

}  // namespace
}  // namespace kestrune
