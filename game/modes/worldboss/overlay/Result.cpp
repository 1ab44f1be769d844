#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/HeroClassData.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/modes/worldboss/overlay/DamageRecord.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"

// The result of the fight with the world boss: the total, and then what each unit dealt.

namespace kestrune {

namespace {

constexpr int TotalDamageText = 62002;

Ref<Sprite> IconOf(int characterId) {
  if (characterId != 0) return Sprite::Find(RequiredRow<CharacterResourceData>(characterId).Icon);
  return Sprite::Find(RequiredRow<HeroClassData>(int(Root::Instance()->UserData->HeroClass)).IconSprite);
}

void FadeIn(Object& widget) {
  widget.Show();
  widget.Get<WidgetGroup>()->Opacity = 0;
  Tween::Fade(widget.Get<WidgetGroup>(), 1, 0.15f);
}

}  // namespace

void BattleUI::ActivateResult(Action action) {
  if (Result->IsShown()) return;
  Result->Show();
  PlayEntrance(*ResultAnim);
  ActivateRecord(std::move(action));
}

void BattleUI::ActivateRecord(Action action) {
  StartRoutine(ActivateRecordRoutine(std::move(action)));
}

Routine BattleUI::ActivateRecordRoutine(Action action) {
  TotalRecord->object->Hide();
  for (const Ref<DamageRecord>& row : damageRecords) row->object->Hide();
  std::size_t rows = 0;
  double total = 0;
  for (const auto& [characterId, damage] : WorldBoss::Instance()->DamageDic) {
    if (rows < damageRecords.size()) damageRecords[rows++]->SetData(IconOf(characterId), damage);
    total += damage;
  }
  TotalRecord->SetText(Localized(TotalDamageText, total));

  co_await Seconds{1.5f};
  FadeIn(*TotalRecord->object);
  for (std::size_t i = 0; i < rows; ++i) {
    FadeIn(*damageRecords[i]->object);
    co_await Seconds{0.2f};
  }
  co_await Seconds{2};
  action.Run();
}

}  // namespace kestrune
