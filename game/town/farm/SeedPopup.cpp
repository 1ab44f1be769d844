#include "game/town/farm/SeedPopup.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/state/UserData.h"
#include "game/town/farm/FarmField.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(SeedPopup);

namespace {

constexpr int NoSeedText = 100016;

}  // namespace

void SeedPopup::Initialize(Ref<FarmField> plot) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  Open();
  BindUIEventListener();
  field = plot;
  Selected->Hide();
  ShowCounts();
  if (root.IsOnTutorial && user.Tutorial == Tutorial::Farm) return Select(0);
  if (user.SeedHigh > 0) return Select(2);
  if (user.SeedMid > 0) return Select(1);
  if (user.SeedBasic > 0) Select(0);
}

void SeedPopup::BindButtons() {
  for (int seed = 0; seed < std::ssize(SeedBtns); ++seed)
    SeedBtns[seed]->OnClick.Add(this, [this, seed] { Select(seed); });
  UseBtn->OnClick.Add(this, &SeedPopup::Use);
  // A new day may begin while the popup is open, and it brings basic seeds only.
  Root::Instance()->OnChangeSeedBasic.Add(this, [this](int) { ShowCounts(); });
}

void SeedPopup::ShowCounts() {
  const UserData& user = *Root::Instance()->UserData;
  BaseSeed->SetText(NumberText(user.SeedBasic));
  MidSeed->SetText(NumberText(user.SeedMid));
  HighSeed->SetText(NumberText(user.SeedHigh));
}

void SeedPopup::Select(int seed) {
  selectedIdx = seed;
  Selected->Show();
  Selected->SetLocalPosition(SeedBtns.at(seed)->object->LocalPosition());
}

void SeedPopup::Use() {
  constexpr std::array Payments{&Root::AddSeedBase, &Root::AddSeedMid, &Root::AddSeedHigh};
  if (field->Data().Seed >= 0) return Close();
  if (!(*Root::Instance().*Payments.at(selectedIdx))(-1, Contents::FARM, {}, true)) return Toast(NoSeedText);
  field->AddSeed(selectedIdx);
  Close();
}

}  // namespace kestrune
