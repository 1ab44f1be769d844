#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Held.h"

namespace kestrune {

enum class DragonTrainingStat : int;
enum class RelicType : int;

ENUM(VersionInfoType, ResVersion, PolicyAgree, ReviewShown);

// The application object: made once by the boot, kept across every scene change, and the way by which everything finds
// the managers, the tables, the player's state and the events of the whole game.
class Root : public Component {
  CONTENT(Root);

 public:
  // Nothing before the boot has made it; a second root is an error.
  static Root* Instance();

  // --- Parts of the "Root" template.
  FIELD(Ref<class CamController>, CamController);
  FIELD(Ref<class Camera>, MainCam);
  FIELD(Ref<class Camera>, UICam);
  FIELD(Ref<class UIFader>, UIFader);
  FIELD(Ref<class HUD>, HUD);
  FIELD(Ref<class TimeManager>, TimeManager);
  FIELD(Ref<class SceneLoadManager>, SceneLoadManager);
  FIELD(Ref<class SkeletonLoader>, SkeletonLoader);
  FIELD(Ref<class CharacterPrefabLoader>, CharacterPrefabLoader);
  FIELD(Ref<class AttackFxLoader>, AttackFxLoader);
  FIELD(Ref<class HeroSkillLoader>, HeroSkillLoader);
  FIELD(Ref<class SFXManager>, SFXManager);
  FIELD(Ref<Object>, JoyStickCanvas);
  FIELD(Ref<class VirtualJoyStick>, JoyStick);
  FIELD(Ref<class TutorialSystem>, TutorialSystem);
  FIELD(Ref<class UIGuideTutorial>, TutorialUI);
  FIELD(Ref<class HttpRequest>, HttpRequest);
  FIELD(Ref<class InAppPurchase>, InApp);
  FIELD(Ref<class AnalyticsManager>, TD);
  FIELD(Ref<class ATTManager>, ATT);
  FIELD(Ref<class InAppReviewManager>, ReviewManager);
  FIELD(Ref<class PushTokenManager>, PushToken);
  FIELD(Ref<class ChatManager>, ChatManager);
  FIELD(Ref<class CDNManager>, CDNManager);
  FIELD(Ref<class SaveManager>, SaveManger);
  FIELD(Ref<class LocalNotificationManager>, localNotification);
  FIELD(Ref<class TransformationData>, TransformationData);
  FIELD(Ref<class DragonSwordData>, DragonSwordData);
  FIELD(bool, TestServerSet, false);
  FIELD(bool, serverData, true);

  // --- Data objects, made by the boot.
  Held<class UserData> UserData;
  Held<class GameData> GameData;
  Held<class RemoteData> RemoteData;
  Held<class GuildInfo> GuildInfo;
  Held<class UserInfo> UserInfo;
  Held<class Ranking> Ranking;
  Held<class MailInfo> Mail;
  Held<class PVPPlayerData> PVPEnemyData;

  // --- The hero's stats, with everything that raises them. Chances and bonuses are in percent.
  double GetHeroAtk();
  double GetHeroHP();
  double GetHeroDEF();
  double GetHeroCRI();
  double GetHeroCriDmg();
  double GetHeroAvoidance();
  double GetHeroAccuracy();
  double GetHeroBonusSkillDmg();
  double GetHeroMoveSpeed();
  float GetBonusBossDamagePercent();
  // -1 stands for the present dragon.
  float GetTrainedDragonStat(DragonTrainingStat stat, int dragon);
  float GetDragonStatPercentFromRelic(RelicType type);

  // --- Popups: windows that are made from a template while frames go on, and belong to the content windows. The caller
  // gets nothing when there is no such template.
  template <class T>
  void CreatePopup(std::string path, Ref<Object> parent, std::function<void(Ref<T>)> onCompleted = {}) {
    CreatePopup(std::move(path), parent, [onCompleted](Ref<Object> made) -> Ref<Component> {
      const Ref<T> popup = made ? made->Get<T>() : Ref<T>();
      if (onCompleted) onCompleted(popup);
      return popup ? Ref<Component>(popup.Get()) : Ref<Component>();
    });
  }
  // Forgets and destroys a window that was made by CreatePopup.
  void RemovePopup(Ref<Component> comp);
  void ReorderPopups();

  // --- The whole picture turns grey when a fight is lost; every place change brings its colours back.
  void DowngradeVolumeColor();
  void ResetVolumeColor();
  // The only way to change the pace of the game.
  void SetTimeScale(float timeScale);

  // --- Raised with the new balance after every change.
  Event<double> OnChangeGold;
  Event<std::int64_t> OnChangeDia, OnChangeWood, OnChangeRock;
  Event<int> OnChangeTrainingCoin, OnChangeBox, OnChangeSkillTicket, OnChangeCoworkerTicket, OnChangeAccelerateTicket,
      OnChangeLumberyTicket, OnChangeDragonFruit, OnChangeDragonTear, OnChangeDragonSoul, OnChangeDragonPie,
      OnChangeDragonSkin, OnChangeDungeonTicket1, OnChangeDungeonTicket2, OnChangeDungeonTicket3,
      OnChangeDungeonTicket4, OnChangeDungeonTicket5, OnChangeRelicTicket, OnChangeRuneTicket, OnChangeDragonCrops,
      OnChangeFertBasic, OnChangeFertPro, OnChangeSeedBasic, OnChangeSeedMid, OnChangeSeedHigh, OnChangeFarmHammer,
      OnChangeAnimalCoin, OnChangeRouletteCoin, OnChangePVPTicket, OnChangePVPCoin, OnChangeGuildDungeonTicket,
      OnChangeGuildBossTicket, OnChangeFishingHammer, OnChangeCostumeTicket, OnChangeTowerCoin, OnChangeWorldBossTicket,
      OnChangeGuildCoin, OnChangeEquipmentDia, OnChangeJewelKey1, OnChangeJewelKey2, OnChangeJewelKey3,
      OnChangeEventCoin;

  // --- Where the player is, and what the next battle is.
  Action OnSceneStageActiveAction;
  bool IsLoadingStage = false, IsLoadingSplash = false, IsLoadingChallengeStage = false;
  std::string LoadingLocation;
  int DungeonIdx = 0, DungeonLevel = 0, GuildDungeonIdx = 0, GuildDungeonLevel = 0, GuildBossLevel = 0;
  int StageClearCount = 0;
  bool IsOnTutorial = false, MoveStageFromVillage = false, StageAutoCombat = false;
  bool ClearAtlasCache = true;
  bool disableDamageText = false;
  bool LoadFromUserJson = false;
  std::string DataJson;
  int DeviceLanguage = 10;
  bool PlayfromDefaultChannel = false;
  double DefaultCriDmg = 150;
  std::map<VersionInfoType, std::string> VersionInfoDic;
  bool VersionInfoInit = false;
  bool AppPause = false;
  std::int64_t AppPauseTime = 0;

 private:
  void CreatePopup(std::string path, Ref<Object> parent, std::function<Ref<Component>(Ref<Object>)> take);
  Routine LoadAndInstantiate(std::string path, Ref<Object> parent, std::function<Ref<Component>(Ref<Object>)> take);
  Routine SaturationRoutine();

  RoutineHandle volumeRoutine;
};

}  // namespace kestrune
