#include "game/rules/Opening.h"

#include <algorithm>

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

// A step that no quest leads to keeps nobody out.
std::string Tell(const Opening& opening, int stageText, int levelText) {
  const UserData& user = *Root::Instance()->UserData;
  const int stage = user.Tutorial < opening.step ? GetTutorialStage(opening.step) : -1;
  if (stage >= 0) return Localized(stageText, stage);
  return user.PlayerLevel < opening.level ? Localized(levelText, opening.level) : "";
}

}  // namespace

int GetTutorialStage(Tutorial step) {
  const auto rows = Root::Instance()->GameData->TableDataDic<TutorialQuestData>();
  const auto row = std::ranges::find(rows, step, &TutorialQuestData::Tutorial);
  return row == rows.end() ? -1 : row->ShownStage();
}

std::string Opening::Label() const {
  return Tell(*this, Texts::StageLabel, Texts::LevelLabel);
}

std::string Opening::Message() const {
  return Tell(*this, Texts::OpensAtStage, Texts::OpensAtLevel);
}

std::string Opening::Reason() const {
  const std::string missing = Message();
  return missing.empty() ? Localized(Texts::NotNow) : missing;
}

}  // namespace kestrune
