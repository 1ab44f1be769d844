#pragma once

#include <cstdint>
#include <string>

#include "engine/device/ScriptedStore.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/net/HttpRequest.h"
#include "game/rules/TimeManager.h"
#include "game/shop/InAppPurchase.h"
#include "game/state/UserData.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

// The shop's windows with a store that sells everything, and a server that accepts everything.
class ShopTest : public ItemWindowsTest {
 protected:
  ShopTest() {
    root->serverData = user.DataInit = hud->InitialPopupLoad = true;
    transport.OnCall = [](const HttpCall&) {
      return HttpReply::Make(200, R"({"result": 0, "data": {"unique_id": "1", "purchase_token": "t", "mails": []}})");
    };
    root->InApp->InitializePurchasing();
    content.object->Show();
    Step();
  }
  ~ShopTest() override { Store::Use<ScriptedStore>(); }

  template <class Window>
  Window& Make(Ref<Window>& window) {
    window = Template::Find("Popup/" + std::string(Window::StaticClass().name))->template Make<Window>(content.object);
    return *window;
  }
  // Presses the button, and waits until server and store have answered.
  void Buy(Ref<Button> button) {
    button->Press();
    Wait(0.2f);
  }
  void Pass(std::int64_t seconds) {
    now += seconds;
    Step();
  }

  ScriptedStore& store = Store::Use<ScriptedStore>();
  ScriptedTransport& transport = static_cast<ScriptedTransport&>(*root->HttpRequest->Transport);
  UserData& user = *root->UserData;
  std::int64_t& now = root->TimeManager->NowTime;
};

}  // namespace kestrune
