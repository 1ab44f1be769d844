#include "game/rules/Opening.h"

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

constexpr int StageLabel = 38000, LevelLabel = 38037;

// A step that no quest leads to keeps nobody out.
std::string Tell(const Opening& opening, int stageText, int levelText) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  if (user.Tutorial < opening.step)
    for (const TutorialQuestData& row : root.GameData->TableDataDic<TutorialQuestData>())
      if (row.Tutorial == opening.step) return Localized(stageText, row.ShownStage());
  return user.PlayerLevel < opening.level ? Localized(levelText, opening.level) : "";
}

}  // namespace

std::string Opening::Label() const {
  return Tell(*this, StageLabel, LevelLabel);
}

std::string Opening::Message() const {
  return Tell(*this, Texts::OpensAtStage, Texts::OpensAtLevel);
}

}  // namespace kestrune
