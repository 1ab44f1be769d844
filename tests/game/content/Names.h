#pragma once

// All that the code asks of the content by name or number. Whoever asks for something new adds it here. A word that
// ends in "1..3" stands for three.

namespace kestrune::names {

constexpr const char* Sprites = R"(
  icon_artifact_ticket icon_box icon_camera_1..3 icon_cha_coin icon_cha_stat_atk icon_cha_stat_def icon_cha_stat_hp
  icon_coin icon_coin_bronze icon_coin_silver icon_coworker_ticket icon_crops icon_custom_on_1..2 icon_custom_on_15
  icon_custom_on_8..9 icon_dragon_fruit icon_dragon_pie icon_dragonpack_1..8 icon_dungeon_key_1..5 icon_firewood
  icon_flag_1..8 icon_jewel_key_1..3 icon_main_dragon_sword icon_main_dragon_transform_0..7 icon_notify icon_pvp_1..3
  icon_rock icon_ruby icon_rune_13_0..5 icon_rune_lock_13_0..5 icon_rune_ticket icon_seed_1..3 icon_skill_ticket
  icon_stat_accuracy icon_stat_atk icon_stat_bossdmg icon_stat_cri icon_stat_cridmg icon_stat_def icon_stat_evasion
  icon_stat_gold icon_stat_hp icon_stat_pet icon_stat_respawntime icon_stat_skilldmg icon_stat_speed icon_symbol_1..8
  ui_artifact_box ui_artifact_box_0..8 ui_battle_btn ui_btn_dragon_gray0..7 ui_card_lock ui_card_rank_a ui_card_rank_b
  ui_card_rank_c ui_card_rank_d ui_card_rank_e ui_card_rank_s ui_card_rank_ss ui_card_rank_sss ui_card_unlock
  ui_cha_blue_btn ui_cha_gray_btn ui_cha_green_btn ui_cha_job_arrow ui_cha_job_arrow_box ui_cha_job_arrow_box_gray
  ui_cha_job_arrow_gray ui_cha_purple_btn ui_cha_red_btn ui_cha_stat_btn ui_cha_stat_btn_bg ui_cha_yellow_btn
  ui_custom_empty ui_dopamine_btn_red ui_dopamine_btn_yellow ui_farm_plant1_1..2 ui_farm_plant2_1..2
  ui_farm_plant3_1..2 ui_gacha_btn_gray ui_gacha_btn_red ui_item_box_0..9 ui_item_box_gauge_0..8 ui_item_box_socket
  ui_item_box_socket_lock ui_item_weapon_icon_0..8 ui_luxury_btn_gray ui_luxury_btn_red ui_main_bottom_icon_10
  ui_main_bottom_icon_12..18 ui_main_bottom_icon_2..5 ui_main_bottom_icon_23 ui_main_bottom_icon_29..30
  ui_main_bottom_icon_32..34 ui_main_bottom_icon_67 ui_main_btn_gray ui_main_btn_green ui_popup_btn_tap_select
  ui_popup_btn_tap_unselect ui_pvp_x1..3 ui_stat_down_arrow ui_stat_up_arrow ui_stepup_box_0..2 ui_store_btn
  ui_summon_btn_gray ui_summon_btn_red ui_summon_btn_yellow ui_tutorial_farm ui_tutorial_guild ui_tutorial_leader
  ui_tutorial_lumbery
)";

constexpr const char* Sounds = R"(
  009_boss_missile_hit 009_boss_skill 009_boss_skill2 028_rebith 028_skill 057_missile 057_weapon All_Hit BoneSound
  BoostBgm BossBgm BossClear BossWarning ButtonClick Chapter1 Coin CoinSFX ColdBeam CutsceneBgm DragonEat DropBomb
  EquipmentSound FirstSwing GachaNormal GachaRare GatlingGun GetReward GuildBgm KrakenAppear LevelUp Main_skill1Sound
  Meteor_Hit Popup ReaperAppear RouletteMove RoulettePosFix RouletteReward SecondSwing ShadowSword SpiderAppear
  SplashBgm StatUp SummonSkill1 SummonSkill2 Thunder_Hit TotemSound TownBgm Trans1Attack Trans1Skill Trans2Attack
  Trans2Skill Trans2SkillHit Transformsound WB_Attack WB_Breath WB_Energy WB_Laser Walk WallBreak congrats
  goblin_attack goblin_on goblin_skill golem_missile golem_on golem_skill golem_skill3 troll_skill
)";

constexpr const char* Texts = R"(
  2502..2504 3501..3509 3519..3535 3537..3544 5001..5005 5500..5508 5516..5517 6013..6014 6049 6250 6501..6505 6507
  6509 6513..6515 6525 6530..6537 6601..6604 6607 8254 13000 14001..14013 15001..15009 15501..15503 20001..20008
  21001..21008 21011..21018 21021..21028 21101..21105 21111..21115 21121..21125 30008 35503 36529 37511 38000 38005
  38010..38012 38015..38016 38019 38021 38024 38027 38033 38037..38038 38043 38256 41251 41501..41503 43003
  44001..44002 45001..45011 46001 47001 47004 47011..47012 47022 59014 61001..61007 61501..61502 62002 62505..62507
  62516..62518 62528 62542 63008 64000..64006 64501..64502 66000 66004 67501..67502 69011 70501..70503 70529 70534
  70546..70547 71001 72001..72011 72013..72018 73003 80003..80004 80016..80017 80036 81108 81151..81155 90019 90033
  90102 90105 90117 90308..90309 90311..90312 90322..90323 90408 90612..90614 90803 90805 90908..90909 90913..90914
  90918 90921..90923 91010 92250..92251 93000..93002 94000 95000..95002 96001..96007 96101 96548..96551 96567
  97027..97029 97039 97504 98000 98002..98006 98009 99265 100001 100004..100007 100009..100032 100034..100035
  100037..100038 100043..100044 100046 100048..100051 100054..100061 100063..100080 100082..100121 100124..100135
  100138 100141..100143 100146..100147 100149..100150 100152..100153 100156 100162..100164 100504 100506 100510 100512
  100526..100528 100530 100535 100540 100552..100553 100559..100561 101001..101004 102001..102024 102026..102030
  102032..102036 102038..102039 103001..103003 103005 104001..104003 104012 104100..104102 105000..105003
  105019..105030 105032..105035 105037..105039 107001..107060 107101..107160 125001..125002 130000..130001
)";

constexpr const char* Templates = R"(
  Popup/ADPopup Popup/AccelerationPopup Popup/ChannelSelectPopup Popup/ChatPopup Popup/ClassTreePopup
  Popup/ClassUpPopup Popup/ConsumeEventPopup Popup/DailyQuestPopup Popup/DishSelectPopup Popup/DragonPopup
  Popup/DungeonPopup Popup/EquipInfoPopup Popup/EquipmentInfoPopup Popup/EquipmentRewardWindow Popup/FarmingPopup
  Popup/FinalStageRewardPopup Popup/FirstBuyPopup Popup/FundContentPopup Popup/GachaNoticePopup Popup/GachaPopup
  Popup/GetEffectPopup Popup/GuildBossPopup Popup/GuildDonationPopup Popup/GuildDungeonPopup Popup/GuildOfficePopup
  Popup/GuildRankPopup Popup/GuildStorePopup Popup/HeroPopup Popup/HeroStatPopup Popup/LinkAccountPopup
  Popup/MembershipPopup Popup/NewMapEffectPopup Popup/NewMapQuestPopup Popup/NotiRewardPopup Popup/OfflinePopup
  Popup/OptionSettingPopup Popup/PVPUI Popup/PassContentPopup Popup/ProfileLoadPopup Popup/ProfilePopup
  Popup/RoulettePopup Popup/SideMenu Popup/StageRankPopup Popup/StageUIFusionRuneInfo Popup/StageUISwordRuneInfo
  Popup/StorePopup Popup/SummonPopup Popup/TotalSpendPopup Popup/TowerPopup Popup/TownPopup Popup/TutorialQuestPopup
  Popup/UpdateNotePopup Popup/UpgradePopup Popup/UserInfoPopup Popup/WeeklyQuestPopup Popup/WorldBossSettingPopup Root
)";

// What every unit plays, and what only some figures do. A star asks for an event: an animation without its event would
// be a blow that never lands.
constexpr const char* UnitAnimations =
    "idle rush move dash attack* attack1* attack2* stun dead win lose skill_ready skill_1 skill_2 skill_3* skill_3hit* "
    "skill_1_1 "
    "skill_1_2 skill_1_on skill_1_idle skill_1_off laser repose rebirth on off";

struct Need {
  const char* figures;
  const char* animations;
};
constexpr Need Animations[] = {
    {"hero",
     "idle_3 idle_4 idle_eat get_weapon skill_1* skill_knight* skill_black_knight skill_black_wizard "
     "skill_crusader_ready "
     "skill_crusader sword_power* dance"},
    {"golem goblin_king orc_warlord spider_queen gorilla orc_warlock bone_lord", "skill_1*"},
    {"spider_queen", "skill_2*"},
    {"world_dragon", "skill_1* skill_2* skill_3*"},
    {"crystal", "idle_red change_red change_blue"},
    {"dragon_0 dragon_1 dragon_2 dragon_3 dragon_4 dragon_5 dragon_6 dragon_7", "get eat idle_empty skill_1*"},
    {"pip rosie", "move move_empty well_empty well_full work* return"},
    {"cow sheep pig", "move"},
    {"hero", "fishing_throw fishing_idle fishing_bite fishing_get"},
    {"smith", "hit success failure"},
    {"judge", "start off"},
    {"dummy", "hit_dragon1 hit_dragon8"},
    {"fish", "idle_0 on_0 add_0 idle_4 on_4 add_4"},
    {"dragon_sword_0 dragon_sword_1 dragon_sword_2 dragon_sword_3 dragon_sword_4", "idle animation"},
    {"effects/warning effects/warning_bar effects/warning_fan effects/warning_band",
     "attack_area area_blink attack_area_center"},
    {"effects/field_fire effects/field_ice effects/field_web effects/field_beer", "on idle off"},
    {"effects/cut_novice effects/cut_crusader", "attack skill_1"},
    {"effects/burst_hit effects/burst_heal", "on attack animation"},
    {"effects/strike effects/strike_sword", "on*"},
    {"effects/beam", "laser shadow attack attack_shadow skill_1 on idle off"},
    {"effects/shot_fire effects/shot_scythe", "on idle off end move animation"},
    {"effects/spikes", "attack on"},
    {"effects/tentacle", "on idle attack* off"},
    {"ui/flash",
     "on off idle stat stat1 stat2 stat3 dragon_stat dragon_off bottom bottom2 jewel rune success fail success_weapon "
     "fail_weapon "
     "on_bg on_off on_cha circle_btn_on gauge_on stat_idle stat_on_idle gold back level_up normal animation"},
    {"ui/grade", "on_0 idle_0 on_8 idle_8"},
    {"ui/medal", "on_0 idle_0 on_4 idle_4"},
    {"ui/chest ui/chest_gold",
     "idle sleep auto open open1 open2* open_1 open_idle idle_close idle_close_full idle_close_sleep on on_idle"},
    {"ui/hammer", "on* idle"},
    {"ui/hand", "on animation appear dead"},
    {"ui/banner", "on idle off on_1 idle_1 off_1"},
    {"ui/ball", "on idle off"},
    {"ui/dragon_button_0 ui/dragon_button_7", "on idle off skill skill_off"},
    {"ui/pick", "idle_0 idle_1 idle_2 idle_3 idle_4"},
    {"ui/gate ui/rocks", "idle open close dead dead_idle cave_2_off"},
    {"ui/totem_0", "on idle off"},
    {"ui/plot", "loding idle seed_1 plant1 plant2 plant3 elixir_1 elixir_2 harvest harvest_animal"},
    {"ui/trip", "idle_1 on_1* on_idle_1 idle_5 on_5* on_idle_5"},
    {"ui/blessing", "on_atk off_atk on_evasion off_evasion"},
    {"ui/cell", "idle_1 idle_6 on_1 on_6 cha"},
    {"ui/ripple", "idle on_idle"},
    {"ui/stamp", "on idle"},
    {"ui/switch", "on off"},
};

}  // namespace kestrune::names
