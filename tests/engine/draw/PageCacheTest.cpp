#include <gtest/gtest.h>

#include "engine/draw/Atlas.h"
#include "engine/draw/PageCache.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"

namespace kestrune {
namespace {

// The cache has two layers, and each atlas used here a single page.
class PageCacheTest : public testing::Test {
 protected:
  void SetUp() override {
    ASSERT_TRUE(window);
    Pages::AtlasesInUse = {"EffectAtlas"};
    cache.emplace(2);
  }
  void TearDown() override {
    Pages::AtlasesInUse.clear();
    Screen::SetSize(ReferenceSize);
  }

  static PageCache::PageSet PageOf(std::string_view atlas) {
    return PageCache::PageSet().set(Atlas::Load(atlas).Sprites().begin()->second.page);
  }
  void DrawFrames(const PageCache::PageSet& world, const PageCache::PageSet& interface) {
    for (int frame = 0; frame < 4; ++frame) {
      cache->LoadAhead();
      cache->Require(world);
      cache->Require(interface);
    }
  }

  const PageCache::PageSet effects = PageOf("EffectAtlas"), tower = PageOf("TowerAtlas"), title = PageOf("TitleAtlas");
  const std::unique_ptr<Window> window = Window::Open("Test", {100, 100});
  std::optional<PageCache> cache;
};

TEST_F(PageCacheTest, LetsNoTwoPagesOfAFramePushEachOtherOut) {
  DrawFrames(effects, {});
  const std::size_t bytes = cache->Bytes();
  DrawFrames(tower, title);
  EXPECT_EQ(cache->Misses(), 2);
  EXPECT_EQ(cache->Bytes(), bytes);
}

TEST_F(PageCacheTest, KeepsThePagesOfAtlasesInUseLongest) {
  DrawFrames(effects, {});
  DrawFrames(tower, {});
  DrawFrames({}, {});
  DrawFrames(title, {});
  // Only pages of atlases that are not in use count as misses: now a second reading of the effects would show.
  Pages::AtlasesInUse.clear();
  DrawFrames(effects, title);
  EXPECT_EQ(cache->Misses(), 2);
}

}  // namespace
}  // namespace kestrune
