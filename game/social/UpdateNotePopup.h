#pragma once

#include "engine/ui/TouchHandler.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// What is new in this version.
class UpdateNotePopup : public ContentWindow {
  CONTENT(UpdateNotePopup);

 public:
  FIELD(Ref<class Label>, Version);
  FIELD(Ref<class Label>, UpdateText);
  FIELD(Ref<class Label>, Title);

  void Initialize(Ref<ContentUI> content);
  // A language that the note lacks leaves its label empty.
  void SetNotice();

 private:
  void Close() override;
};

// Opens the note's address when the link "myLink" in its text is tapped.
class UpdateNoticeText : public Component, public TouchHandler {
  CONTENT(UpdateNoticeText);

 public:
  FIELD(Ref<class Label>, text);

  void OnTap(const Touch& touch) override;
};

}  // namespace kestrune
