#pragma once

// Names that the code puts together at run time, and which the sources therefore do not show. A word that ends in
// "1..3" stands for three.

namespace kestrune::names {

constexpr const char* Sprites = R"(
  icon_camera_1..3 icon_dragonpack_1..8 icon_dungeon_key_1..5 icon_flag_1..8
  icon_jewel_key_1..3 icon_main_dragon_transform_0..7 icon_pvp_1..3 icon_rune_13_0..5 icon_rune_lock_13_0..5
  icon_seed_1..3 icon_symbol_1..8 ui_artifact_box_0..8 ui_btn_dragon_gray0..7 ui_farm_plant1_1..2 ui_farm_plant2_1..2
  ui_farm_plant3_1..2 ui_item_box_0..9 ui_item_box_gauge_0..8 ui_item_weapon_icon_0..8 ui_main_bottom_icon_12..18
  ui_main_bottom_icon_2..5 ui_main_bottom_icon_29..30 ui_main_bottom_icon_32..34 ui_pvp_x1..3 ui_stepup_box_0..2
)";

constexpr const char* Texts = R"(
  2502..2504 3501..3509 3519..3535 3537..3544 5001..5005 5500..5508 5516..5517 6013..6014 6501..6505 6513..6515
  6530..6537 6601..6604 14001..14013 15001..15009 15501..15503 20001..20008 21001..21008 21011..21018 21021..21028
  21101..21105 21111..21115 21121..21125 38010..38012 38015..38016 38037..38038 41501..41503 44001..44002 45001..45011
  47011..47012 61001..61007 61501..61502 62505..62507 62516..62518 64000..64006 64501..64502 67501..67502 70501..70503
  70546..70547 72001..72011 72013..72018 80003..80004 80016..80017 81151..81155 90308..90309 90311..90312 90322..90323
  90612..90614 90908..90909 90913..90914 90921..90923 92250..92251 93000..93002 95000..95002 96001..96007 96548..96551
  97027..97029 98002..98006 100004..100007 100009..100032 100034..100035 100037..100038 100043..100044 100048..100051
  100054..100061 100063..100080 100082..100121 100124..100135 100141..100143 100146..100147 100149..100150
  100152..100153 100162..100164 100526..100528 100552..100553 100559..100561 101001..101004 102001..102024
  102026..102030 102032..102036 102038..102039 103001..103003 104001..104003 104100..104102 105000..105003
  105019..105030 105032..105035 105037..105039 107001..107060 107101..107160 125001..125002 130000..130001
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
    {"fish", "idle_1 on_1 add_1 idle_5 on_5 add_5"},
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
