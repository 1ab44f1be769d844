#pragma once

// What most files of the game include, compiled once: it halves their compile time. A change to any of these rebuilds
// the whole game, so only headers that rarely change belong here. Sources still include what they use.

#include "engine/Precompiled.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkinComposer.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentWindow.h"
