#include "game/ui/RankWidgets.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/HeroClassData.h"
#include "game/data/records/ProfileData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(RankBadge);

namespace {

constexpr int Medals = 3;

template <class Row>
Ref<Sprite> PictureOf(int id, std::string_view Row::* column) {
  const TableView<Row> rows = Root::Instance()->GameData->TableDataDic<Row>();
  const Row* row = rows.Find(id) ? rows.Find(id) : rows.Find(0);
  return row ? Sprite::Find(row->*column) : nullptr;
}

}  // namespace

void OpenProfile(std::string accountID, ProfileDeck deck) {
  ContentUI::Instance().ActivateUserInfoPopup(std::move(accountID), int(deck));
}

Ref<Sprite> ProfilePicture(int profileIcon) {
  return PictureOf(profileIcon, &ProfileData::Icon);
}

Ref<Sprite> ClassPicture(int heroClass) {
  return PictureOf(heroClass, &HeroClassData::IconSprite);
}

Ref<Sprite> RankMedal(int rank) {
  return Sprite::Find(FormatText("icon_pvp_{0}", rank < 1 ? Medals : std::min(rank, Medals)));
}

void ShowMembership(Ref<Skeleton> medal, int stars) {
  if (!medal) return;
  const int level = Root::GetMembershipLevel(stars);
  medal->object->SetShown(level >= 1);
  if (level >= 1) medal->Set(FormatText("idle_{0}", level), true);
}

void ShowDragonFigure(Skeleton& figure, int dragonIdx) {
  const auto* dragon = dragonIdx < 0 ? nullptr : Root::Instance()->TransformationData->GetData(dragonIdx);
  figure.object->SetShown(dragon);
  if (!dragon) return;
  if (figure.Data != dragon->SkeletonData) figure.SetData(dragon->SkeletonData);
  if (figure.Current() != "idle") figure.Set("idle", true);
}

void SelectTab(const std::vector<Ref<Button>>& tabs, int chosen) {
  for (int index = 0; const Ref<Button>& tab : tabs)
    SetButtonSprite(*tab, index++ == chosen ? "ui_popup_btn_tap_select" : "ui_popup_btn_tap_unselect");
}

void RankBadge::SetRank(int rank) {
  SetText(rank < 1 ? "-" : NumberText(rank));
  if (rank < 1 || rank > Medals) return;
  Rank->object->Hide();
  TopRankImage->object->Show();
  TopRankImage->Sprite = RankMedal(rank);
}

void RankBadge::SetText(std::string_view text) {
  TopRankImage->object->Hide();
  Rank->object->Show();
  Rank->SetText(text);
}

}  // namespace kestrune
