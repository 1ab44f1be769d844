#include "game/town/lumberyard/LumberHaul.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

REGISTER(MiningItemText);
REGISTER(LumberHaul);

void MiningItemText::Arrive() {
  completeAction.Run();
  PoolManager::Instance()->Restore(object);
}

Ref<Sprite> LumberHaul::IconOf(Item item) {
  const ItemTableData* row = Root::Instance()->GameData->GetItemTableData(item);
  return row ? Sprite::Find(row->Icon) : nullptr;
}

void LumberHaul::Clear() {
  for (Object* text : std::vector(TextContent->Children())) PoolManager::Instance()->Restore(text);
  counters.clear();
  for (const auto& [item, label] : {std::pair{Item::Wood, RewardWoodText},
                                    {Item::Rock, RewardRockText},
                                    {Item::RelicTicket, RewardRelicTicket},
                                    {Item::DragonSkin, RewardSkin},
                                    {Item::SkillTicket, RewardSkillTicket}}) {
    counters.push_back({item, label, IconOf(item)});
    label->SetText("0");
  }
}

int LumberHaul::Total(Item item) const {
  const auto counter = std::ranges::find(counters, item, &Counter::item);
  return counter != counters.end() ? counter->total : 0;
}

void LumberHaul::Gather(Item item, int count, int written, Vec2 position, bool isBoosted) {
  const int index = int(std::ranges::find(counters, item, &Counter::item) - counters.begin());
  Counter& counter = counters.at(index);
  counter.total += count;

  const Root& root = *Root::Instance();
  const auto text = PoolManager::Instance()->GetObject<MiningItemText>(ResourcesText, TextContent.Get());
  text->object->SetLocalScale(1);
  text->object->SetWorldPosition(root.MainCam->ToOther(*root.UICam, position));
  text->Icon->Sprite = counter.icon;
  text->Text->SetText(NumberText(written));
  text->Boost->SetShown(isBoosted);
  text->completeAction = Action(this, [this, index, count] { ShowArrival(counters.at(index), count); });
  text->SetTarget(counter.label->object);
}

void LumberHaul::ShowArrival(Counter& counter, int count) {
  counter.shown += count;
  counter.label->SetText(NumberText(counter.shown));
  // Many arrive in a second: the newest takes the place of the one before it.
  for (Object* former : std::vector(counter.label->object->Children())) PoolManager::Instance()->Restore(former);
  const Ref<Object> plus = PoolManager::Instance()->GetObject(AddUIText, counter.label->object);
  plus->SetLocalScale(1);
  plus->SetWorldPosition(counter.label->object->WorldPosition() + Vec3{0, 0.8f});
  plus->GetInChildren<Label>()->SetText("+" + NumberText(count));
  PoolManager::Instance()->RestoreAfterTime(plus, 1);
}

std::vector<ItemData> LumberHaul::Credit() const {
  std::vector<ItemData> lines;
  for (const Counter& counter : counters)
    if (counter.total > 0 || counter.item == Item::Wood || counter.item == Item::Rock)
      lines.push_back(Root::Instance()->AddRewardByID(counter.item, counter.total, Contents::LUMBERYARD_CLEAR_REWARD));
  if (Total(Item::Wood) == 0 && Total(Item::Rock) == 0) lines.clear();
  return lines;
}

}  // namespace kestrune
