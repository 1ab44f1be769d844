#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Screen.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/Canvas.h"
#include "game/app/Application.h"
#include "game/app/SFXManager.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"
#include "harness/LongList.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {
namespace {

// The booted game in its real main loop, with events as the system sends them.
class ApplicationTest : public PlayedGameTest {
 protected:
  ~ApplicationTest() override {
    Screen::SetSize(ReferenceSize);
    if (Mixer* mixer = Mixer::Get()) mixer->SetPaused(false);
  }

  static void Tell(SDL_EventType type) {
    SDL_Event event{.type = type};
    SDL_PushEvent(&event);
  }
  static void TellWindow(SDL_WindowEventID what) {
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = Uint8(what);
    SDL_PushEvent(&event);
  }
  // Whether the server has the latest number of tower coins.
  static bool IsSaved() { return !Root::Instance()->SaveManger->ChangedAssetTypes.Contains(Item::TowerCoin); }

  // Runs the main loop until the routine has the game closed.
  void Play(Routine routine) {
    const auto window = Window::Open("Test", {90, 160});
    ASSERT_TRUE(window);
    const Ref<Object> player = Object::Make("player");
    player->Keep();
    player->Add<Component>()->StartRoutine(std::move(routine));
    comesBack = true;
    Window::Hooks hooks = Application::Hooks();
    hooks.onPause = [this, save = hooks.onPause] {
      save();
      ++pauses;
      if (comesBack) TellWindow(SDL_WINDOWEVENT_RESTORED);
    };
    window->Run(*world, hooks);
  }

  // Whether the player opens the game again after minimising it.
  static inline bool comesBack = true;
  int pauses = 0;
};

TEST_F(ApplicationTest, WhoeverMinimisesScrollsAndClosesItLosesNothing) {
  Run(game.Play("ready-hour"));
  Play([]() -> Routine {
    Mixer& mixer = *Mixer::Get();
    SFXManager& sounds = *SFXManager::Instance();
    for (const bool isSilent : {true, false}) {
      sounds.MuteBGM(isSilent);
      sounds.MuteSFX(isSilent);
      sounds.StopSFX();
      co_await Until{[&mixer, isSilent] {
        mixer.RestAfter(std::chrono::seconds(0));
        return mixer.IsResting() == isSilent;
      }};
      TellWindow(SDL_WINDOWEVENT_MINIMIZED);
      // The event is heard after this frame, which may have several steps.
      for (int i = 0; i < 2; ++i) co_await EndOfFrame{};
    }
    co_await Until{[&mixer] { return !mixer.IsResting(); }};

    // The game stops waiting for a covered window after five slow frames in a row. Fewer may come from loading.
    co_await EndOfFrame{};
    TellWindow(SDL_WINDOWEVENT_LEAVE);
    for (const int interval : {1, 1, 1, 1, 0}) {
      std::this_thread::sleep_for(std::chrono::milliseconds(110));
      // Quick frames that draw nothing may lie in between.
      DrawingSystem::Current()->SetResting(true);
      co_await EndOfFrame{};
      EXPECT_EQ(SDL_GL_GetSwapInterval(), interval);
      DrawingSystem::Current()->SetResting(false);
      co_await EndOfFrame{};
    }
    TellWindow(SDL_WINDOWEVENT_ENTER);
    co_await EndOfFrame{};
    EXPECT_EQ(SDL_GL_GetSwapInterval(), 1);

    const Ref<Canvas> screen = Object::Make("Canvas")->Add<Canvas>();
    screen->Order = 100;
    const Ref<LongList> list = LongList::Make(screen->object, 100);
    co_await NextFrame{};
    SDL_Event wheel{.type = SDL_MOUSEWHEEL};
    wheel.wheel.preciseY = -1;
    wheel.wheel.mouseX = 45;
    wheel.wheel.mouseY = 80;
    SDL_PushEvent(&wheel);
    co_await NextFrame{};
    EXPECT_GT(list->GetCurrentScroll().y, 0);

    Root::Instance()->AddTowerCoin(777);
    EXPECT_FALSE(IsSaved());
    Tell(SDL_QUIT);
  }());
  EXPECT_EQ(pauses, 2);
  EXPECT_TRUE(IsSaved());
}

TEST_F(ApplicationTest, WhileItStartsItMayBePutAsideAndEndedAsOnAPhone) {
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-hour");
  BootedGame::Start();
  Play([]() -> Routine {
    TellWindow(SDL_WINDOWEVENT_MINIMIZED);
    co_await Until{[] { return bool(Root::Instance()); }};
    TellWindow(SDL_WINDOWEVENT_MINIMIZED);
    co_await Until{[] { return IsLoaded(*Root::Instance()); }};

    comesBack = false;
    Root::Instance()->AddTowerCoin(777);
    EXPECT_FALSE(IsSaved());
    Tell(SDL_APP_WILLENTERBACKGROUND);
    EXPECT_TRUE(IsSaved()) << "a phone may hold the program from now on, and end it";
    for (const SDL_EventType next : {SDL_APP_DIDENTERBACKGROUND, SDL_QUIT, SDL_APP_TERMINATING}) Tell(next);
  }());
  EXPECT_EQ(pauses, 3);
}

}  // namespace
}  // namespace kestrune
