/*
 * Shows a speaker with a speech, at once or by sliding and fading in, and runs a stored action
 * when the speech is closed. onNpcAnim makes Deactivate wait for the end of the slide; Finish and
 * Release kill the slide and clear the flag themselves. In the first fight, closing leads to a
 * second speech and moves the HUD's bars instead of running the action.
 */
#include "game/quests/guides/GuideTutorialNPC.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/hud/HUD.h"
#include "game/hud/SkillSocket.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(GuideTutorialNPC);

namespace {

constexpr int UseYourSkillText = 100540;
constexpr float Rise = 50, RiseSeconds = 0.6f;

struct Speaker {
  std::string_view portrait;
  int nameText;
};

// Steps other than these three share the leader's portrait and name.
Speaker SpeakerOf(Tutorial step) {
  switch (step) {
    case Tutorial::Lumbery: return {"ui_tutorial_lumbery", 101002};
    case Tutorial::Farm: return {"ui_tutorial_farm", 101003};
    case Tutorial::Guild: return {"ui_tutorial_guild", 101004};
    default: return {"ui_tutorial_leader", 101001};
  }
}

}  // namespace

void GuideTutorialNPC::ActivateNPC(std::string text, Action deactivateAction, bool anim, float posY) {
  const Speaker speaker = SpeakerOf(Root::Instance()->UserData->Tutorial);
  object->Show();
  NPCImage->Sprite = Sprite::Find(speaker.portrait);
  NPCName->SetText(Localized(speaker.nameText));
  destText = std::move(text);
  DeactivateAction = std::move(deactivateAction);

  // A slide still under way from an earlier speech would go on moving the panel that is placed
  // anew below.
  sec.Kill();
  onNpcAnim = anim;
  group->Opacity = anim ? 0 : 1;
  // Both ways end at posY + 50: with posY 200 the slide starts at 200 and stops at 250, while a
  // panel without animation stands at 250 from the start.
  NPC->SetAnchoredPosition({97, anim ? posY : posY + Rise});
  Speech->SetAnchoredPosition({445, anim ? posY : posY + Rise});
  // The bubble stays empty during the slide; destText keeps the words until the tween is done.
  SetText(anim ? "" : destText);
  if (!anim) return;
  // Runs in real time, so it also finishes while the game's time is stopped. Otherwise onNpcAnim
  // would stay set and Deactivate would go on being ignored.
  sec = Tween::Sequence()
            .Append(Tween::MoveAnchoredY(NPC, posY + Rise, RiseSeconds))
            .Join(Tween::MoveAnchoredY(Speech, posY + Rise, RiseSeconds))
            .Join(Tween::Fade(group, 1, RiseSeconds))
            .RealTime()
            .OnDone(this, [this] {
              SetText(destText);
              onNpcAnim = false;
            });
}

void GuideTutorialNPC::SetText(std::string_view text) {
  Text->SetText(text);
}

void GuideTutorialNPC::Deactivate() {
  if (onNpcAnim) return;
  // The stored action is not run on this path: HandOverFirstFight calls ActivateNPC, which
  // replaces it with an empty one.
  if (IsFirstFight) return HandOverFirstFight(Localized(UseYourSkillText), true);
  object->Hide();
  DeactivateAction.Run();
}

void GuideTutorialNPC::Finish() {
  sec.Kill();
  // Has to be cleared before Deactivate, which returns at once while it is set.
  onNpcAnim = false;
  Deactivate();
}

void GuideTutorialNPC::Release() {
  sec.Kill();
  onNpcAnim = false;
  // Emptied, so that a later Deactivate cannot run the action of a speech that was withdrawn.
  DeactivateAction = {};
  object->Hide();
}

void GuideTutorialNPC::HandOverFirstFight(std::string text, bool report) {
  const HUD& hud = *Root::Instance()->HUD;
  ActivateNPC(std::move(text), {}, true, UIGuideTutorial::SpeechHeight);
  Tween::MoveAnchoredY(hud.TopUI->GetRect(), -125, 0.5f).RealTime();
  // The hand and the report wait until the bottom bar has finished its half-second slide.
  Tween::MoveAnchoredY(hud.BottomUI->GetRect(), 145, 0.5f).RealTime().OnDone(this, [report] {
    const Root& root = *Root::Instance();
    root.TutorialUI->ActivateHands({[] { return Root::Instance()->HUD->SkillSockets.at(0)->SkillBtn; }}, {});
    if (report) root.TD->TrackEvent("skill_use_tutorial_create");
  });
  // Cleared so that the next Deactivate closes the panel in the ordinary way instead of handing
  // over again.
  IsFirstFight = false;
  WidgetGroup& top = *hud.TopUIGroup->Get<WidgetGroup>();
  top.Opacity = 1;
  top.Interactable = true;
}

}  // namespace kestrune
