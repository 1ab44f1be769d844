/*
 * Registers the day tab, which has fields but no behaviour of its own.
 */
#include "game/quests/lists/WeeklyQuestDayBtn.h"

#include "engine/ui/Button.h"

namespace kestrune {

REGISTER(WeeklyQuestDayBtn);

}  // namespace kestrune
