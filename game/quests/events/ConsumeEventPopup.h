#pragma once

#include <string>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct IAPData;

// The spend event, which rewards the use of one kind of summon ticket: quests, packages, a shop and ranks.
class ConsumeEventPopup : public ContentWindow {
  CONTENT(ConsumeEventPopup);

 public:
  enum Page { MainPage, RankPage, RewardPage };
  enum Tab { QuestTab, PackageTab, LegendTab };

  // One of them is shown at a time.
  FIELD(std::vector<Ref<Object>>, Popup);
  FIELD(Ref<class ConsumeEventRankPopup>, RankPopup);
  FIELD(Ref<class ConsumeEventRewardPopup>, RewardPopup);

  // --- The main page.
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Label>, EventCoin);
  FIELD(Ref<class Countdown>, Timer);
  FIELD(Ref<class Button>, RubyButton);
  FIELD(Ref<class Button>, RankButton);
  FIELD(Ref<Object>, RankDot);
  FIELD(std::vector<Ref<class Button>>, CategoryBtn);
  FIELD(std::vector<Ref<Object>>, Category);
  FIELD(Ref<class ConsumeEventSteps>, Steps);
  FIELD(Ref<class ScrollView>, PackShopScroll);
  FIELD(Ref<class Template>, PackageItemTemplate);
  FIELD(Ref<class ScrollView>, LegendShopScroll);
  FIELD(Ref<class Template>, LegendItemTemplate);
  std::vector<Ref<class ConsumeLegendShopItem>> LegendItemList;

  // What the store sells for the running event.
  static std::vector<const IAPData*> Packages();

  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();
  void CheckRankDailyFreeRuby();
  void ShowPage(Page page);
  void ActivateRank();
  void ActivateRankRewardPopup();

  // Starts anew when another event has taken the place of the one that it shows.
  void OnFrame() override;

 private:
  void BindButtons() override;
  void Close() override;
  void ActivateCategory(int idx);
  void InitPackItems();
  void InitLegendShopItem();
  void ChangeEventCoin(int coin);
  void CheckDailyFreeRuby();
  void TakeRubies();

  std::string shownEndDate;
};

}  // namespace kestrune
