#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The panel of the scene "StageSelect", which nothing leads to yet. Its start and clear buttons do nothing.
class StageSelect : public Component {
  CONTENT(StageSelect);

 public:
  FIELD(Ref<class Button>, StartBtn);
  FIELD(Ref<class Button>, DataClearBtn);
  FIELD(Ref<class Button>, BGMBtn);
  FIELD(Ref<class Button>, SFXBtn);
  FIELD(Ref<class Button>, StageUpBtn);
  FIELD(Ref<class Button>, StageDownBtn);
  FIELD(Ref<class Label>, SectionText);
  FIELD(Ref<class PageView>, ScrollSnap);
  FIELD(Ref<class Label>, Chapter);
  FIELD(Ref<class Label>, ChapterName);
  FIELD(Ref<Object>, DataClearPopup);
  FIELD(Ref<class Button>, ClearAllBtn);
  FIELD(Ref<class Button>, CancelBtn);

  void OnStart() override;

 private:
  void BindMute(Ref<Button> button, Ref<class AudioSource> source);
  void SetChapter(int page);
  void SetSection(int section);

  int currentSection = 0;
};

}  // namespace kestrune
