#include "game/social/StageSelect.h"

#include <algorithm>

#include "engine/sound/AudioSource.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/data/Sections.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(StageSelect);

constexpr int ChapterText = 100037;
constexpr int NamedChapters = 5;

void StageSelect::OnStart() {
  if (!Root::Instance()) return;
  ScrollSnap->OnPage.Add(this, &StageSelect::SetChapter);
  DataClearBtn->OnClick.Add(this, [this] { DataClearPopup->Show(); });
  CancelBtn->OnClick.Add(this, [this] { DataClearPopup->Hide(); });
  StageUpBtn->OnClick.Add(this, [this] { SetSection(currentSection + 1); });
  StageDownBtn->OnClick.Add(this, [this] { SetSection(currentSection - 1); });
  BindMute(BGMBtn, SFXManager::Instance()->MusicSource);
  BindMute(SFXBtn, SFXManager::Instance()->SoundSource);
  SetChapter(0);
  SetSection(0);
}

void StageSelect::BindMute(Ref<Button> button, Ref<AudioSource> source) {
  const auto show = [=] { SetButtonSprite(*button, source->IsMuted() ? "ui_main_btn_gray" : "ui_main_btn_green"); };
  show();
  button->OnClick.Add(this, [=] {
    source->SetMuted(!source->IsMuted());
    show();
  });
}

void StageSelect::SetChapter(int page) {
  if (page >= 0 && page < NamedChapters) ChapterName->SetText(LocalizedText(Texts::Maps + page));
  Chapter->SetText(Localized(ChapterText) + std::to_string(page + 1));
}

void StageSelect::SetSection(int section) {
  currentSection = std::clamp(section, 0, StageBossSection);
  SectionText->SetText(std::to_string(currentSection + 1));
}

}  // namespace kestrune
