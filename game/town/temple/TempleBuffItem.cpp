#include "game/town/temple/TempleBuffItem.h"

#include <array>

#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/draw/Atlas.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/TempleBuffData.h"
#include "game/state/SaveManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TempleBuffItem);

namespace {

struct Category {
  std::string_view name;
  double TempleBuffData::* bonus;
};

constexpr std::array<Category, 11> Categories{{{"atk", &TempleBuffData::Atk},
                                               {"hp", &TempleBuffData::HP},
                                               {"def", &TempleBuffData::DEF},
                                               {"cri", &TempleBuffData::Cri},
                                               {"cridmg", &TempleBuffData::CriDmg},
                                               {"skilldmg", &TempleBuffData::SkillDmg},
                                               {"pet", &TempleBuffData::CoworkerDmg},
                                               {"gold", &TempleBuffData::Gold},
                                               {"speed", &TempleBuffData::MoveSpeed},
                                               {"accuracy", &TempleBuffData::Accuracy},
                                               {"evasion", &TempleBuffData::Avoidance}}};
constexpr std::array<std::string_view, 8> Grades{"e", "d", "c", "b", "a", "s", "ss", "sss"};
constexpr std::array OpeningLevels{0, 0, 0, 5, 10, 20};

// A category that is unknown, or was never drawn, counts as the first.
int CategoryIn(int slot) {
  const int saved = Root::Instance()->UserData->TempleCard.at(slot);
  return std::size_t(saved) < Categories.size() ? saved : 0;
}

// Older versions keep the chains only here, and their saves lack them. Another phone may still have such a version.
std::string ChainKey(int slot) {
  return FormatText("Chained/{0}/{1}", Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::AccountID),
                    slot);
}

}  // namespace

void TempleBuffItem::OnCreate() {
  ChainButton->OnClick.Add(this, [this] { Chain(!Chained()); });
}

void TempleBuffItem::Initialize(int slot) {
  idx = slot;
  SetLevelText(*OpensAt, OpeningLevels.at(slot));
  Anim->Clear();
  ShowFace(true);
  SetCard();
  if (Root::Instance()->UserData->TempleCardChained.at(slot) == -1 && Settings::GetInt(ChainKey(slot)) == 1)
    Chain(true);
  CheckChained();
}

bool TempleBuffItem::IsLocked() const {
  return Root::Instance()->UserData->TempleLevel < OpeningLevels.at(idx);
}

bool TempleBuffItem::Chained() const {
  return Root::Instance()->UserData->TempleCardChained.at(idx) == 1;
}

void TempleBuffItem::Chain(bool on) {
  Settings::SetInt(ChainKey(idx), on ? 1 : 0);
  SaveManager::SetListIdx(Root::Instance()->UserData->TempleCardChained, idx, on ? 1 : 0, UserData::DataType::Temple);
  CheckChained();
}

void TempleBuffItem::CheckChained() {
  ChainIcon->Sprite = Root::Instance()->UIAtlas->Find(Chained() ? "ui_card_lock" : "ui_card_unlock");
}

void TempleBuffItem::SetCard() {
  const Root& root = *Root::Instance();
  const int grade = root.UserData->TempleCardGrade.at(idx);
  const auto* row = root.GameData->GetTableDataByID<TempleBuffData>(grade);
  Locked->SetShown(IsLocked());
  Unlocked->SetShown(!IsLocked() && root.UserData->TempleCard.at(idx) != -1 && row);
  if (!Unlocked->IsShown()) return;
  const Category& category = Categories[CategoryIn(idx)];
  if (std::size_t(grade) < Grades.size())
    Rank->Sprite = root.UIAtlas->Find(FormatText("ui_card_rank_{0}", Grades[grade]));
  Icon->Sprite = root.UIAtlas->Find(FormatText("icon_stat_{0}", category.name));
  StatText->SetText(LocalizedText(Texts::Blessings + CategoryIn(idx)));
  StatValue->SetText(NumberText(row->*category.bonus) + "%");
}

void TempleBuffItem::ChangeProperty() {
  const Root& root = *Root::Instance();
  const std::string_view before = Categories[CategoryIn(idx)].name;
  constexpr auto Topic = UserData::DataType::Temple;
  SaveManager::SetListIdx(root.UserData->TempleCard, idx, Random::Range(0, int(Categories.size())), Topic);
  SaveManager::SetListIdx(root.UserData->TempleCardGrade, idx, root.GetRandomTempleBuffGrade(), Topic);
  SetCard();
  ShowFace(false);
  Anim->Set(FormatText("on_{0}", before));
  Anim->Queue(FormatText("off_{0}", Categories[CategoryIn(idx)].name)).OnComplete(this, [this] { ShowFace(true); });
}

void TempleBuffItem::ShowFace(bool show) {
  Info->SetShown(show);
  Anim->object->SetShown(!show);
}

}  // namespace kestrune
