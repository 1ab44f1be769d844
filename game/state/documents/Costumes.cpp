#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

constexpr int FirstSet = 1;

const DocumentKey customizeKeys[] = {
    KEY(0, CustomizeDic, Quoted),
    KEY(2, CustomizeItems, Quoted, std::vector{500000, 500500, 501000, 501500, 501501, 502000, 502500, 503000}),
    KEY(1, CustomizeSet, Quoted),
    KEY(3, LimitTimeCustom, Quoted),
};

const DocumentKey newMarkKeys[] = {
    KEY(0, CustomNewDic, Quoted),
    KEY(1, ContNewDic, Quoted),
};

}  // namespace

void GetSaveCustomizeDic(UserData& state, JsonWriter& json) {
  WriteKeys(customizeKeys, state, json);
}

void SetCustomizeData(UserData& state, const Json& document) {
  ReadKeys(customizeKeys, document, state);
  if (std::ranges::count(state.CustomizeSet, FirstSet)) return;
  state.CustomizeSet.push_back(FirstSet);
  state.MarkRepaired(UserData::DataType::Customize);
}

void GetSaveContentInitDic(UserData& state, JsonWriter& json) {
  WriteKeys(newMarkKeys, state, json);
}

void SetContentPropertyData(UserData& state, const Json& document) {
  ReadKeys(newMarkKeys, document, state);
}

}  // namespace kestrune
