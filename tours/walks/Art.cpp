/*
 * Lays out art in grids and takes pictures of it: the sprites of the atlases, the hero's dresses,
 * the hats and the creatures. A Page divides the screen into cells, which are filled in order with
 * images or figures. After a frame, or a second for moving figures, the picture is taken. A Page
 * destroys its object when it goes, so a walk with several pages makes a new one in each turn of
 * its loop.
 */
#include <fmt/format.h>

#include <algorithm>

#include "engine/draw/Atlas.h"
#include "engine/draw/Units.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkinComposer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Root.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/growth/hero/Dresser.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

// What has been drawn, side by side.

namespace kestrune {

namespace {

// A screenful of equal cells.
class Page {
 public:
  Page(Object* screen, int columns, int rows)
      : page(Object::Make("Page", screen)),
        columns(columns),
        cell{ReferenceSize.x / float(columns), ReferenceSize.y / float(rows)} {
    Rect::Of(*page).SetSize(ReferenceSize);
    page->Add<ColorArea>()->Color = {0.42f, 0.52f, 0.5f, 1};
  }
  // The object may have gone before the Page does.
  ~Page() {
    if (page) page->Destroy();
  }

  // Fills the cells row by row from the top left. Nothing stops at the last row, so the caller has
  // to keep to columns times rows.
  Ref<Object> Add(const std::string& caption = {}) {
    const Ref<Object> object = Object::Make("Cell", page.Get());
    // With three columns the fifth cell has count 4, which is column 1 and row 1, so its middle
    // lies one and a half cells from the left and from the top.
    const Vec2 middle{(float(count % columns) + 0.5f) * cell.x, (float(count / columns) + 0.5f) * cell.y};
    ++count;
    Rect::Of(*object).SetSize(cell - Vec2{4, 4});
    // Turns a place measured downwards from the top left corner into one measured upwards from the
    // middle of the page.
    Rect::Of(*object).SetAnchoredPosition({middle.x - ReferenceSize.x / 2, ReferenceSize.y / 2 - middle.y});
    if (caption.empty()) return object;
    const Ref<Label> label = Template::Find("Text/Sign")->Make<Label>(object.Get());
    label->SetText(caption);
    Rect::Of(*label->object).SetSize({cell.x - 12, 20});
    // Places are measured from the middle of the cell, so this is 12 above its lower edge.
    Rect::Of(*label->object).SetAnchoredPosition({0, 12 - cell.y / 2});
    return object;
  }

  // Stands on the caption and fits the cell.
  Ref<Skeleton> AddFigure(Ref<SkeletonData> data, const std::string& caption, float scale) {
    const Ref<Object> object = Object::Make("Figure", Add(caption).Get());
    Rect::Of(*object).SetAnchoredPosition({0, 36 - cell.y / 2});
    object->SetLocalScale(scale);
    const Ref<Skeleton> figure = object->Add<Skeleton>();
    figure->SetData(data);
    return figure;
  }

 private:
  Ref<Object> page;
  int columns, count = 0;
  Vec2 cell;
};

// Holds an animation at the moment of its first event, where the blow lands.
void Strike(Skeleton& figure) {
  figure.Set("attack");
  // At this speed the event is reached after exactly one second: with an event at 0.4 the
  // animation runs at 0.4 of its speed. The picture must therefore be taken one second later. An
  // attack without events throws here.
  figure.TimeScale = figure.Data->Animation("attack")->events.at(0).time;
}

// The pieces from which Wear builds the names of sprites.
struct Outfit {
  const char *suit, *neck, *face, *hair;
};

// Gathers all sprites in the composer and shows them at the end. The suit "wizard" gives
// "sword_wizard" and the like, but the body takes "armor_wizard".
void Wear(Skeleton& hero, const Outfit& dress) {
  SkinComposer skin(hero.Data);
  const auto put = [&](const std::string& slot, const std::string& sprite) {
    skin.Put(slot, Atlas::Load("CustomizeAtlas").Find(sprite));
  };
  for (const char* part : {"sword", "shield", "cap", "hand_f", "hand_r", "leg_f", "leg_r"})
    put(part, fmt::format("{}_{}", part, dress.suit));
  put("body", fmt::format("armor_{}", dress.suit));
  put("hair", fmt::format("hair_{}", dress.hair));
  // Neck and face come in six pieces, such as "neck_cape_blue_0" to "neck_cape_blue_5".
  for (int i = 0; i < 6; ++i) {
    put(fmt::format("neck{}", i), fmt::format("neck_{}_{}", dress.neck, i));
    put(fmt::format("face{}", i), fmt::format("face_{}_{}", dress.face, i));
  }
  skin.ShowOn(hero);
}

}  // namespace

WALK(ArtAtlases) {
  constexpr int Columns = 11, Rows = 20;
  Object* const screen = MakeScreen();
  for (Atlas* atlas : Atlas::All()) {
    // Goes on from page to page, so each sprite is drawn once.
    auto next = atlas->Sprites().begin();
    for (int number = 1; next != atlas->Sprites().end(); ++number) {
      // Up to 132 sprites fit on two pages of 66 large cells. From 133 on the pages have 220 small
      // ones.
      const bool isSmall = atlas->Sprites().size() <= 6 * 11 * 2;
      Page page(screen, isSmall ? 6 : Columns, isSmall ? 11 : Rows);
      for (int left = isSmall ? 6 * 11 : Columns * Rows; left > 0 && next != atlas->Sprites().end(); --left, ++next)
        page.Add()->Add<Image>()->Sprite = atlas->Find(next->first);
      co_await NextFrame{};
      tour.Picture(fmt::format("{} {}", atlas->Name(), number));
    }
  }
}

WALK(ArtHero) {
  constexpr Outfit Dresses[] = {{"adventurer", "scarf_blue", "blue", "spiky_brown"},
                                {"wizard", "cape_blue", "violet", "bob_pink"},
                                {"barbarian", "fur_brown", "tribe", "mane_red"},
                                {"berserker", "cape_black", "scar", "tail_black"},
                                {"crusader", "wing_white", "gold", "neat_blond"}};
  // One row for each dress and one column for each animation.
  Page page(MakeScreen(), 3, 5);
  for (const Outfit& dress : Dresses)
    for (const std::string animation : {"idle", "rush", "attack"}) {
      const Ref<Skeleton> hero =
          page.AddFigure(SkeletonData::Find("hero"), fmt::format("{} {}", dress.suit, animation), 1.25f);
      Wear(*hero, dress);
      // The attack is held at its blow, while the others repeat.
      if (animation == "attack")
        Strike(*hero);
      else
        hero->Set(animation, true);
    }
  // The second that Strike counts on.
  co_await Seconds{1};
  tour.Picture("five dresses");
}

WALK(ArtHats) {
  constexpr int Mohawk = 503009;
  const Ref<Root> root = RunningGame::Start();
  Page page(MakeScreen(), 5, 8);
  for (const CustomizeData& row : root->GameData->TableDataDic<CustomizeData>()) {
    if (row.Type != CustomizeType::Head) continue;
    // The caption leaves out the first four characters of the sprite's name.
    Dresser hero(page.AddFigure(SkeletonData::Find("hero"), std::string(row.SpriteName.substr(4)), 0.7f));
    // The hat goes on after the mohawk, and the hero is shown when both are in place.
    hero.Put(Mohawk);
    hero.Put(row.ID);
    hero.Show();
  }
  co_await NextFrame{};
  tour.Picture("over a mohawk");
}

WALK(ArtCreatures) {
  constexpr std::size_t Columns = 4, Rows = 7;
  Object* const screen = MakeScreen();
  const auto figures = Template::Find("Root/SkeletonLoader")->Make<SkeletonLoader>()->SkeletonDataList;
  // Thirty figures would give "attacking 1" with 28 of them and "attacking 2" with the other two.
  for (std::size_t first = 0; first < figures.size(); first += Columns * Rows) {
    Page page(screen, Columns, Rows);
    for (std::size_t i = first; i < std::min(first + Columns * Rows, figures.size()); ++i)
      Strike(*page.AddFigure(SkeletonData::Find(figures[i]), figures[i], 0.85f));
    // Strike needs this second here too.
    co_await Seconds{1};
    tour.Picture(fmt::format("attacking {}", first / (Columns * Rows) + 1));
  }
}

}  // namespace kestrune
