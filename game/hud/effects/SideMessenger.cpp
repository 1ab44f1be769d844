#include "game/hud/effects/SideMessenger.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/pools/PersistentPool.h"
#include "game/data/GameData.h"
#include "game/data/records/TempleBuffData.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(SideMessenger);

namespace {

constexpr Color BuffColor{1, 0.82f, 0.47f, 1};
constexpr float OutsideX = -230, InsideX = 150, FirstLineY = 320, LineHeight = 50, SlideSeconds = 0.4f;

double BuffValue(const TempleBuffData& row, int kind) {
  const double values[] = {row.Atk,         row.HP,   row.DEF,       row.Cri,      row.CriDmg,   row.SkillDmg,
                           row.CoworkerDmg, row.Gold, row.MoveSpeed, row.Accuracy, row.Avoidance};
  return kind < std::ssize(values) ? values[kind] : 0;
}

// The lines come from the persistent pool, since a stage may load while they show.
Routine MessengerRoutine(Ref<HUD> hud, std::vector<MessengerData> messages) {
  std::vector<Ref<SideMessenger>>& lines = hud->MessengerList;
  for (const MessengerData& message : messages) {
    const auto line =
        PersistentPool::Instance()->GetObject<SideMessenger>(hud->SideMessengerObj, hud->GeneralUI->object);
    line->object->SetLocalScale(1);
    line->Get<Rect>()->SetAnchoredPosition({OutsideX, FirstLineY + LineHeight * float(lines.size())});
    line->SetText(message.Str, message.Color);
    lines.insert(lines.begin(), line);
  }
  for (std::size_t i = 0; i < lines.size(); ++i) {
    Tween::MoveAnchoredX(lines[i]->Get<Rect>(), InsideX, SlideSeconds)
        .Ease(i == 0 ? Ease::OutQuad : Ease::OutBack)
        .RealTime();
    co_await RealSeconds{i == 0 ? 0.3f : 0.18f};
  }
  co_await RealSeconds{1.2f};
  while (!lines.empty()) {
    const Ref<SideMessenger> line = lines.back();
    lines.pop_back();
    Tween::MoveAnchoredX(line->Get<Rect>(), OutsideX, SlideSeconds).OnDone(line.Get(), [line] {
      PersistentPool::Instance()->Restore(line->object);
    });
    co_await RealSeconds{0.18f};
  }
  hud->EnableMessenger = false;
}

}  // namespace

void SideMessenger::SetText(std::string_view str, Color col) {
  Text->Color = col;
  Text->SetText(str);
}

// A new run takes the place of one that still shows.
void HUD::ActivateMessenger(std::vector<MessengerData> messages) {
  StopRoutine(messengerRoutine);
  for (const Ref<SideMessenger>& line : std::exchange(MessengerList, {}))
    PersistentPool::Instance()->Restore(line->object);
  messengerRoutine = StartRoutine(MessengerRoutine(this, std::move(messages)));
}

void HUD::ActivateTempleMessenger() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  std::vector<MessengerData> buffs;
  for (std::size_t slot = 0; slot < user.TempleCard.size(); ++slot) {
    const int kind = user.TempleCard[slot];
    if (kind < 0) continue;
    if (const auto* row = root.GameData->GetTableDataByID<TempleBuffData>(user.TempleCardGrade.at(slot)))
      buffs.push_back(
          {FormatText("{0}+{1}%", LocalizedText(Texts::Blessings + kind), BuffValue(*row, kind)), BuffColor});
  }
  if (!buffs.empty()) ActivateMessenger(std::move(buffs));
}

}  // namespace kestrune
