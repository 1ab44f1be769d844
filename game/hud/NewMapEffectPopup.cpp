#include "game/hud/NewMapEffectPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"

namespace kestrune {

REGISTER(NewMapEffectPopup);

namespace {

constexpr int StageReachedText = 30008, SettingOutText = 100149;
constexpr int CountdownSeconds = 5;

}  // namespace

void NewMapEffectPopup::Initialize(Ref<ContentUI> content, const NewMapQuestData& data) {
  contentUI = content;
  const StageManager* stage = StageManager::Instance();
  const int map = stage && stage->SelectedMap ? stage->SelectedMap->Index : 0;
  StageName->SetText(LocalizedText(Texts::Maps + map));
  Picture->Sprite = Sprite::Find("ui_chapter_" + std::to_string(map + 1));
  StageText->SetText(Localized(StageReachedText, data.Destination));
  ActivateAnim(1);
  BindUIEventListener();
}

void NewMapEffectPopup::ActivateAnim(int number) {
  LoadingText->object->Hide();
  Restart(*Anim, "on_1");
  Anim->Queue("idle_1");
  Anim->Queue("off_" + std::to_string(number)).OnComplete(this, [this] { StartRoutine(LoadNextStageAfterTime()); });
}

Routine NewMapEffectPopup::LoadNextStageAfterTime() {
  LoadingText->object->Show();
  for (int left = CountdownSeconds; left > 0; --left) {
    LoadingText->SetText(Localized(SettingOutText, left));
    co_await RealSeconds{1};
  }
  LoadingText->object->Hide();
  NextStageBtn->Press();
}

void NewMapEffectPopup::Close() {
  contentUI->DeactiateNewMapEffectPopup();
  Root::Instance()->LoadStage(false, false);
}

}  // namespace kestrune
