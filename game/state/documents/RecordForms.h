#pragma once

#include "game/state/Cards.h"
#include "game/state/Dragon.h"
#include "game/state/Equipment.h"
#include "game/state/FarmData.h"
#include "game/state/FusionRune.h"
#include "game/state/Lab.h"
#include "game/state/QuestRecords.h"
#include "game/state/documents/JsonForms.h"

// The stored members of the owned records, in the order in which they are written. Call `SaveInfo` before writing a
// record that was played with, and `InitInfo` after reading one.

namespace kestrune {

// A number that stands as {"Value": 3}.
template <class Number>
struct Boxed {
  Number& Value;
};
template <class Number>
void VisitMembers(const Boxed<Number>& box, auto visit) {
  visit("Value", box.Value);
}

// Unix seconds as text. What is no such number reads as unset.
template <class Text>
struct TimeText {
  Text& text;
  std::string_view unset = "0";
};
template <class Text>
void WriteJson(JsonWriter& json, const TimeText<Text>& time) {
  json.Value(time.text);
}
inline void ReadJson(const Json& json, const TimeText<std::string>& time) {
  const std::string& digits = json.IsNumber() ? json.NumberText() : json.AsText();
  time.text = ParseNumber<std::int64_t>(digits) ? digits : std::string(time.unset);
}
template <class Text>
TimeText<Text> AsTime(Text& text) {
  return {text};
}

#define MEMBER(name) visit(#name, record.name)
#define TIME_MEMBER(name) visit(#name, AsTime(record.name))

void VisitMembers(RecordOf<Equipment> auto& record, auto visit) {
  MEMBER(ID), MEMBER(EID), MEMBER(Lv), MEMBER(ATK), MEMBER(HP), MEMBER(DEF);
}
void VisitMembers(RecordOf<EquipmentSlotData> auto& record, auto visit) {
  MEMBER(ID), MEMBER(Level), MEMBER(Fail), MEMBER(Jewels);
}
void VisitMembers(RecordOf<DeckCard> auto& record, auto visit) {
  MEMBER(ID), MEMBER(Level), MEMBER(ExpVal), MEMBER(ContNew);
}
void VisitMembers(RecordOf<DragonRelic> auto& record, auto visit) {
  using Number = std::remove_reference_t<decltype((record.LV))>;
  MEMBER(ID), MEMBER(Level), MEMBER(ExpVal);
  visit("LV", Boxed<Number>{record.LV});
  visit("Exp", Boxed<Number>{record.Exp});
}
void VisitMembers(RecordOf<Dragon> auto& record, auto visit) {
  MEMBER(ID), MEMBER(TrainingLevel), MEMBER(TrainingStat), MEMBER(IsNewDragon), TIME_MEMBER(DtrainingTime);
}
void VisitMembers(RecordOf<TripDragon> auto& record, auto visit) {
  MEMBER(ID), MEMBER(Level), MEMBER(Exp), MEMBER(Region), TIME_MEMBER(TripTime), TIME_MEMBER(RestTime);
}
void VisitMembers(RecordOf<FusionRune> auto& record, auto visit) {
  MEMBER(ID), MEMBER(Level);
}
void VisitMembers(RecordOf<Lab> auto& record, auto visit) {
  MEMBER(ID), MEMBER(Level);
}
void VisitMembers(RecordOf<FarmData> auto& record, auto visit) {
  TIME_MEMBER(HarvestTimes), MEMBER(Seed), MEMBER(Locked);
}
void VisitMembers(RecordOf<AnimalData> auto& record, auto visit) {
  TIME_MEMBER(HarvestTimes), MEMBER(Feed), MEMBER(AnimalType);
}

void VisitMembers(RecordOf<TutorialQuest> auto& record, auto visit) {
  MEMBER(tutorial), MEMBER(ID), MEMBER(GetReward);
}
void VisitMembers(RecordOf<StepQuest> auto& record, auto visit) {
  MEMBER(ID), MEMBER(Progress), MEMBER(Reward);
}
template <class Quest>
  requires RecordOf<Quest, CountedQuest<decltype(Quest::type)>>
void VisitMembers(Quest& record, auto visit) {
  MEMBER(type), MEMBER(ID), MEMBER(ProgressValue), MEMBER(GetReward);
}

#undef MEMBER
#undef TIME_MEMBER

}  // namespace kestrune
