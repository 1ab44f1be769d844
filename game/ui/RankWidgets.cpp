#include "game/ui/RankWidgets.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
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

void ShowRank(Label& number, Image& medal, int rank) {
  const bool hasMedal = rank >= 1 && rank <= Medals;
  number.SetText(rank < 1 ? "-" : NumberText(rank));
  number.object->SetShown(!hasMedal);
  medal.object->SetShown(hasMedal);
  if (hasMedal) medal.Sprite = RankMedal(rank);
}

void RankBadge::SetRank(int rank) {
  ShowRank(*Rank, *TopRankImage, rank);
}

void RankBadge::SetText(std::string_view text) {
  TopRankImage->object->Hide();
  Rank->object->Show();
  Rank->SetText(text);
}

}  // namespace kestrune
