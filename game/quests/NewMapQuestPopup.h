#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The chapters, one at a time: each has one long quest and, after it, a costume.
class NewMapQuestPopup : public ContentWindow {
  CONTENT(NewMapQuestPopup);

 public:
  FIELD(Ref<class Image>, ChapterImg);
  FIELD(Ref<class Label>, Chapter);
  FIELD(Ref<class Label>, ChapterTitle);
  FIELD(Ref<class Label>, ChapterDescr);
  FIELD(Ref<class Button>, PrevBtn);
  FIELD(Ref<class Button>, NextBtn);
  // Chapters on that side have something to claim.
  FIELD(Ref<Object>, PrevDot);
  FIELD(Ref<Object>, NextDot);
  FIELD(Ref<class QuestList>, QuestItems);
  FIELD(std::vector<Ref<class Image>>, CustomRewards);
  FIELD(Ref<class Button>, CustomBtn);
  FIELD(Ref<Object>, CustomBtnDot);
  FIELD(Ref<Object>, HasGetCustomReward);
  FIELD(Ref<class Button>, RubyButton);

  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();
  // Of the chapter that is shown.
  bool CanGetNewMapQuestCustom() const;
  // The current chapter is the first that is not finished, or the one before while its gifts wait.
  static void FixNewmapIdx();

 private:
  void BindButtons() override;
  void Close() override;
  void ShowChapter(int idx);
  void UpdateNewmap();
  void UpdateChapter(const struct NewMapQuestData& data);
  void InitquestItems();
  void CheckCanCustomReward();
  void CheckArrowBtn();
  void CheckDailyFreeRuby();
  void ClaimQuest(int id);
  void ClaimRuby();
  void OnCostumeTapped();

  const struct NewMapQuestData* questData = nullptr;
  int newMapIdx = 0;
};

}  // namespace kestrune
