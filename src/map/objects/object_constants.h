/*
 * Names the numbers and strings that board code compares against: object types, row ids, bit
 * masks, limits and animation names. ObjectCore inherits the class, so objects can use the names
 * without a prefix. Types are matched against an object's `objectType` and ids against its `id` or
 * `tableID`, so the two groups must not be mixed. Several names share one value, and changing one
 * of these means changing its twins as well.
 */
#pragma once

#include <array>
#include <string_view>

/// Kinds and ids of board objects that need special treatment in the code.
class ObjectConstants {
public:
    // --- values of `MapObjectData::objectType`
    static constexpr int OBJECT_TYPE_PURIFY_BALL = 101, POINT_PROPS = 103, OBJECT_TYPE_ANNIVERSARY_PURIFY_BALL = 107,
                         OBJECT_TYPE_ANNIVERSARY_CURRENCY = 108, OBJECT_TYPE_PURIFY_GOD_TREE = 206;
    static constexpr int SleepBuilding_ObjectType = 301;
    // Three names stand for type 302, and three more below for 303. A test for one matches its
    // twins too, and two of them cannot be separate cases of the same switch.
    static constexpr int StoneBuilding_ObjectType = 302, Stone_WareHouse = 302, OBJECT_TYPE_STONE_BUILDING = 302;
    static constexpr int GoldBuilding_ObjectType = 303, Gold_WareHouse = 303, OBJECT_TYPE_GOLD_BUILDING = 303;
    static constexpr int OBJECT_TYPE_FREE_CHEST = 401, OBJECT_TYPE_SHOP_CHEST_A = 402, OBJECT_TYPE_SHOP_CHEST_B = 403,
                         OBJECT_TYPE_SHOP_CHEST_C = 404, OBJECT_TYPE_SHOP_CHEST_D = 405, OBJECT_TYPE_SHOP_CHEST_E = 406,
                         OBJECT_TYPE_GRIMM_CHEST = 407;
    static constexpr int OBJECT_TYPE_FOGGY_MOUNTAIN = 605, OBJECT_TYPE_TOTEM = 606, OBJECT_TYPE_PURIFIER = 608,
                         OBJECT_TYPE_EVIL_MONSTER = 611, OBJECT_TYPE_STRANGE_STONE_ARRAY = 614;
    static constexpr int Egg_Nest = 700, OBJECT_TYPE_PURIFY_POWER = 701, OBJECT_TYPE_LOCKED_TROPHY_BALL = 711,
                         OBJECT_TYPE_ENEMY_TOTEM = 714, OBJECT_TYPE_DRAG_EGG_NEST_SMALL = 718,
                         OBJECT_TYPE_DRAG_EGG_NEST_BIG = 719;
    // The last two names in this group are both 726, so code cannot tell them apart by type.
    static constexpr int OBJECT_TYPE_EGG_CHEST_1 = 720, OBJECT_TYPE_EGG_CHEST_2 = 721,
                         OBJECT_TYPE_EGG_GROUP_CHEST_1 = 722, OBJECT_TYPE_EGG_GROUP_CHEST_2 = 723,
                         OBJECT_TYPE_EGG_GROUP_CHEST_3 = 724, OBJECT_TYPE_CHAPTER_CHEST = 725,
                         OBJECT_TYPE_DIALY_REWARD = 726, OBJECT_TYPE_DAILY_CHEST = 726;
    static constexpr int OBJECT_TYPE_MAGIC_CAVE = 728, OBJECT_TYPE_TROPHY_BALL = 729, OBJECT_TYPE_BATTER_BALL = 730,
                         Foundation_ObjectType = 732, OBJECT_TYPE_MYSTERIOUS_CHEST = 733,
                         OBJECT_TYPE_PLUNDER_CHEST = 734, OBJECT_TYPE_PREDERENTI_BOX = 735, LEAGUE_BOSS = 738,
                         EVENT_SCORE_TYPE = 800;

    // --- ids
    static constexpr int OBJECT_ID_PURIFY_GOD_TREE_MAX = 20611, OBJECT_ID_PURIFIER = 70004,
                         OBJECT_ID_RAIN_CLOUD = 70013, OBJECT_ID_CLOUD_1 = 70014, OBJECT_ID_CLOUD_2 = 70015,
                         OBJECT_ID_SPILLING_STONE = 70017, OBJECT_ID_MAGIC_BOOK = 70022, OBJECT_ID_DAILY_CHEST = 70023,
                         OBJECT_ID_SPILLING_COIN = 70024, OBJECT_ID_EXCHANGE_ITEM = 70027, OBJECT_ID_OUTPOST = 70042,
                         catButlerID = 70056, OBJECT_ID_DAILY_CHEST_ITEM = 72601, OBJECT_ID_SPECIAL_BALL = 73101,
                         OBJECT_ID_BUILDING_FOUNDATION = 73201, MAJOR_FESTIVALS_PORTAL = 80401,
                         EVENTOBJECT_PORTAL_ID = 80401, OBJECT_ID_STONE_POT = 90301, OBJECT_ID_UNIVERSAL_STONE = 97004;
    // The ids ascend, with one entry for each hundred from 201 to 220: 20118 is the entry for 201
    // and 22010 the one for 220. The array's length follows from the list.
    static constexpr std::array MIRACLE_ID_LIST = {20118, 20212, 20311, 20412, 20512, 20611, 20709,
                                                   20811, 20911, 21009, 21106, 21208, 21309, 21411,
                                                   21513, 21610, 21710, 21815, 21915, 22010};

    // --- bits of `MapObjectData::save` and of an object's `placement`
    static constexpr int SAVE_FLAG_DATA = 1, SAVE_FLAG_POSITION = 2, SAVE_FLAG_ALL = 3;
    // This is a bit, which `IsInAnniversary` tests with a mask. `SetPlacement` replaces the whole
    // value, so combine the bit with `Placement()` to keep others.
    static constexpr int PLACEMENT_ANNIVERSARY = 1;

    static constexpr float SCALE_DOWN_TIME = 0.2f, DYING_ANIMATION_DURATION_NORMAL = 1,
                           DYING_ANIMATION_DURATION_LAST_ONE = 0.5f, Pollute_Distance = 1, Time_Factor = 0.75f,
                           DOUBLE_CLICLK_SPEED = 5, Attack_Move_Speed = 3;
    // The large value lies just below the limit of a 32-bit int, 2,147,483,647. Adding more than
    // 47,483,647 to it would overflow.
    static constexpr int INFINITE_VALUE = 2'100'000'000, NO_IDERIVATIVE_OBJECT = -2;

    // `FindNodes` looks up the idle name in the skeleton's plan before playing it, so the spelling
    // must match the animation data.
    static constexpr std::string_view ANI_NAME_IDLE = "idle", ANI_NAME_COLLECT = "interact",
                                      ANI_NAME_COLLECT_BEGIN = "interact_begin",
                                      ANI_NAME_COLLECT_LOOP = "interact_loop", ANI_NAME_COLLECT_END = "interact_end",
                                      ANI_NAME_ATTACK = "attack", ANI_NAME_WORK = "work", ANI_NAME_WORK_ALIAS = "idle2";
};
