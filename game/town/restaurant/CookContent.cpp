#include "game/town/restaurant/CookContent.h"

#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/TouchLock.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/data/GameData.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/CookLevelData.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/DishData.h"
#include "game/data/records/QuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"
#include "game/town/BoostParty.h"
#include "game/town/IconLayer.h"
#include "game/town/restaurant/CookDecompose.h"
#include "game/town/restaurant/CookIngredientItem.h"
#include "game/town/restaurant/CookInventory.h"
#include "game/town/restaurant/CookProbabilityPopup.h"
#include "game/town/restaurant/Cooking.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Bezier.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CookContent);

namespace {

constexpr auto Topic = UserData::DataType::Cook;
constexpr int NoTicketText = 81108, NoIngredientsText = 100100;

const CookFarmingData* IngredientRow(int id) {
  return Root::Instance()->GameData->GetTableDataByID<CookFarmingData>(id);
}

}  // namespace

void CookContent::Initialize() {
  BindUIEventListener();
  for (Object* leftOpen : {Inventory->object, Decompose->object, ProbabilityPopup->object, CookResultFx->object,
                           CookFx->object, ResultDishAnim.Get()})
    leftOpen->Hide();
  onCookAnim = false;
  SetExp();
  UpdateIngredients();
  UpdateCookTicket();
  Party->Initialize(&UserData::CookBoostTime);
  Spot->Set("idle", true);
}

void CookContent::BindButtons() {
  CookBtn->OnClick.Add(this, &CookContent::Cook);
  InventoryBtn->OnClick.Add(this, &CookContent::ActivateInventory);
  ProbabilityBtn->OnClick.Add(this, &CookContent::ActivateProbability);
  CloseAnimButton->OnClick.Add(this, [this] { ResultDishAnim->Hide(); });
  Party->MayStart = [this] { return CheckTicket() && CheckIngredients(); };
  Party->GoesOn = [this] { return onCookAnim || Root::Instance()->UserData->CookTicket > 0; };
}

void CookContent::ActivateInventory() {
  Decompose->Dismiss();
  Inventory->Open();
  Inventory->Initialize(this);
}

void CookContent::ActivateDecompose() {
  Inventory->object->Hide();
  Decompose->Open();
  Decompose->Initialize(this);
}

void CookContent::ActivateProbability() {
  ProbabilityPopup->Open();
  ProbabilityPopup->Initialize();
}

void CookContent::UpdateIngredients() {
  std::vector<int>& stock = Root::Instance()->UserData->Ingredients;
  for (int id = 0; id < int(std::min(Ingredients.size(), stock.size())); ++id) {
    const CookFarmingData* row = IngredientRow(id);
    if (!row) continue;
    if (stock[id] > row->MaxCount) SaveManager::SetListIdx(stock, id, row->MaxCount, Topic);
    Ingredients[id]->Initialize(*row, stock[id]);
  }
}

void CookContent::UpdateCookTicket() {
  const Root& root = *Root::Instance();
  CookTicket->SetText(FormatText("({0}/{1})", root.UserData->CookTicket, root.GetCookMaxTicket()));
}

void CookContent::SetExp() {
  const UserData& user = *Root::Instance()->UserData;
  SetLevelText(*Level, user.CookLevel);
  const CookLevelData* row = Cooking::LevelRow();
  if (!row) return;
  ExpText->SetText(FormatText("{0}/{1}", user.CookExp, row->Exp));
  ExpGauge->Fill = float(user.CookExp) / float(std::max(row->Exp, 1));
}

void CookContent::OnBackButtonPressed() {
  if (ResultDishAnim->IsShown()) return CloseAnimButton->Press();
  // During the party, a press just before the picture appears was meant for the picture: it must not close the
  // restaurant.
  if (!onCookAnim || !Party->IsBoostMode()) CloseBtn->Press();
}

// --- Cooking

bool CookContent::CheckTicket() const {
  if (Root::Instance()->UserData->CookTicket > 0) return true;
  Toast(NoTicketText);
  return false;
}

bool CookContent::CheckIngredients() {
  if (TownTasks::HasIngredients(*Root::Instance())) return true;
  Toast(NoIngredientsText);
  return false;
}

void CookContent::Cook() {
  if (onCookAnim || !CheckTicket()) return;
  if (!CheckIngredients()) return;
  Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->CookTicket, root.UserData->CookTicket - 1, Topic);
  Cooking::UseIngredients();
  root.HUD->Quest->AddProgress(QuestType::Cook, 1);
  root.AddDailyQuestProgress(DailyQuestType::Cook, 1);
  Cooking::AddExp();
  RefreshTown();
  UpdateCookTicket();
  SetExp();
  UpdateIngredients();
  DoCook();
}

void CookContent::DoCook() {
  const DishData* dish = Cooking::GetDish();
  if (!dish) return;
  const int count = Party->IsBoostMode() ? Random::Between(3, 5) : 1;
  std::vector<int>& dishes = Root::Instance()->UserData->Dishes;
  SaveManager::SetListIdx(dishes, dish->ID, dishes.at(dish->ID) + count, Topic);
  SaveManager::SaveSoon();

  for (int index = 0; const Ref<Image>& icon : ResultDishIcon) {
    icon->object->SetShown(index++ < count);
    icon->Sprite = Sprite::Find(dish->Icon);
  }
  ResultDishName->SetText(Localized(dish->NameKey));
  StartRoutine(CookAnimation(dish, count));
}

Routine CookContent::CookAnimation(const DishData* dish, int count) {
  onCookAnim = true;
  {
    const TouchLock lock;
    for (int id = 0; id < Cooking::IngredientCount; ++id) {
      const float flight = Party->IsBoostMode() ? 0.25f : 0.5f;
      StartRoutine(ThrowIntoPot(id, flight));
      co_await Seconds{flight / 2};
    }
    co_await Seconds{Party->IsBoostMode() ? 0.125f : 0.25f};
    PlayOnce(CookResultFx, "success");
    co_await Seconds{0.8f};
    ResultDishAnim->Show();
    SFXManager::Instance()->PlaySFX("GetReward", 0.8f);
    co_await Seconds{0.25f};
  }
  std::vector<Vec3> positions;
  for (int index = 0; index < count; ++index) positions.push_back(ResultDishIcon.at(index)->object->WorldPosition());
  while (ResultDishAnim->IsShown()) co_await NextFrame{};
  onCookAnim = false;
  for (const Vec3 position : positions) StartRoutine(PutAway(dish, position));
}

Routine CookContent::ThrowIntoPot(int ingredient, float seconds) {
  const CookFarmingData* row = IngredientRow(ingredient);
  if (!row) co_return;
  const Vec2 from = Ingredients.at(ingredient)->object->WorldPosition(), to = Pot->WorldPosition();
  const Vec2 control{(from.x + to.x) / 2, std::max(from.y, to.y) + 1};
  const Ref<Object> icon = FlyingIcons->Take(row->Icon, from, 1.3f);
  for (float elapsed = 0; elapsed < seconds;) {
    elapsed += Time::Delta();
    icon->SetWorldPosition(Bezier::Bezier2(from, control, to, std::min(elapsed / seconds, 1.0f)));
    co_await NextFrame{};
  }
  IconLayer::Return(icon);
  SFXManager::Instance()->PlaySFX("Hit_Slime", 0.6f);
  PlayOnce(CookFx, "on");
  Spot->Set(Party->IsBoostMode() ? "on2" : "on");
  Spot->Queue("idle", true);
}

Routine CookContent::PutAway(const DishData* dish, Vec3 from) {
  const Ref<Object> icon = FlyingIcons->Take(dish->Icon, from, 2);
  Tween::Move(icon, InventoryBtn->object->WorldPosition(), 1).Ease(Ease::InQuart);
  co_await Tween::Scale(icon, 0, 1).Ease(Ease::InQuart);
  IconLayer::Return(icon);
}

}  // namespace kestrune
