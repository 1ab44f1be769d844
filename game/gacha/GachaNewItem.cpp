#include "game/gacha/GachaNewItem.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/growth/cards/CardCollection.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(GachaNewItem);

void GachaNewItem::OnCreate() {
  Button->OnClick.Add(this, &GachaNewItem::DeactivateAnim);
}

// Runs also when the window around this panel closes.
void GachaNewItem::OnHide() {
  entrance.Kill();
  if (PopupManager* popups = PopupManager::Instance()) popups->RemovePopup(this);
}

void GachaNewItem::Present(std::string_view title, bool isCoworker) {
  object->Show();
  Item->SetShown(!isCoworker);
  Coworker->SetShown(isCoworker);
  Title->SetText(title);
}

void GachaNewItem::Activate(std::string_view title, std::string_view frame, Ref<Sprite> icon) {
  Present(title, false);
  BG->Sprite = Sprite::Find(frame);
  Icon->Sprite = icon;
}

void GachaNewItem::ActivateCoworker(std::string_view title, int characterKey) {
  Present(title, true);
  CoworkerAnim->SetData(CharacterFigure(characterKey));
  CoworkerAnim->Set("idle", true);
}

void GachaNewItem::ActivateExpFx(const CardCollection& cards, int id) {
  GaugeFx->object->Hide();
  PopupManager::Instance()->PushPopup(this);
  const Card* card = cards.Owned(id);
  const std::optional<CardRow> row = cards.Row(id);
  if (!card || !row) return;

  const int need = card->GetLeveUpExp();
  ResultGauge->Fill = std::min(float(card->Exp) / float(need), 1.0f);
  PrevGauge->Fill = std::clamp(float(card->Exp - 1) / float(need), 0.0f, 1.0f);
  Exp->SetText(FormatText(card->Exp >= need ? "<color=#00FF0F>{0}</color> / {1}" : "{0} / {1}", card->Exp, need));
  Grade->SetText(CardGradeName(row->Grade));
  if (std::size_t(row->Grade) < GradeColors.size()) Grade->Color = Rays->Color = GradeColors[row->Grade];
}

void GachaNewItem::ActivateAnim() {
  CloseNotice->Hide();
  Button->Interactable = false;
  entrance.Kill();
  Anim->SetLocalScale(0);
  entrance = Tween::Sequence()
                 .Append(Tween::Scale(Anim, 1, 0.2f))
                 .Append(Tween::Fill(PrevGauge, ResultGauge->Fill, 1.2f))
                 .RealTime()
                 .OnDone(this, [this] { OnGaugeFilled(); });
}

void GachaNewItem::OnGaugeFilled() {
  if (ResultGauge->Fill < 1) return;
  GaugeFx->object->Show();
  GaugeFx->Set("on", true);
}

void GachaNewItem::ActivateButton() {
  Button->Interactable = true;
  CloseNotice->Show();
}

void GachaNewItem::DeactivateAnim() {
  object->Hide();
}

void GachaNewItem::OnBackButtonPressed() {
  if (Button->Interactable) Button->Press();
}

}  // namespace kestrune
