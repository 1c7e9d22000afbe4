// The slots of the game data store (GameDataManager) and related enums.
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(G_ValueType, Int, Float, String, UnKnown)

ENUM(G_DataType,
     // Not reset between runs
     Start = 0, Constant_Start = 0, Distance_Highest = 0, Score_Highest, Game_Status, Get_Pet_Distance,
     Card_Min_Distance, Card_Max_Distance, Server_CallBack, Random_Card_Num, PackageList_Data, Need_Confirm_Payment,
     Coin_Add_Rate, Score_Add_Rate, Prop_Add_Time, Prop_Add_Rate, Activity_ID, Game_Mode, GAME_CHANNEL, GAME_APP_ID,
     Open_Activity, Channel_Icon, CONFIG_VERSION, SKIP_PROP_PAGE, CLOSE_GIFT_CONFIRM, PUSH_TYPE, PROP_PUSH_TIME,
     AdvanceButtonPosition, Open_Gift_Reward, VIP_Button_Collection, Channel_ID, Channel_ScriptDefineSymbol,
     Need_Confirm_Currency, Constant_End = 34, D = 34,
     // Reset when a run starts
     Var_Start = 35, D_Reset_At_Game_Start_Begine = 35, Distance_Game = 35, Score_Game, Game_Star, Game_Result,
     Coin_Collection, Diamond_Collectdion, Kill_NPC_Batter, Kill_NPC, Collect_Reel, Collect_Fragment, Collect_Item,
     Miss_NPC, Game_Time_Total, Game_Time_Remain, Game_Time_Start, Resurrect_Count, Dead_RoadName, Card, Box, Tutorial,
     红包, 话费, 抽奖券, Tmp_Data1 = 97, Tmp_Data2, Tmp_Data3, D_Reset_At_Game_Start_End = 100,
     // Not reset between runs
     Role_Id = 101, Weapon_Id, Health_Max, Health, Game_Level, Pet_ID, Rider_ID, ItemDropAdd, Role_Attack, Role_Defense,
     Weapon_Attack = 112, Weapon_Attack_Range, Last_Consume_Prop, Task_Progress, Task_Total, Weapon_Index,
     Game_Level_Type, Game_Level_Times, Car_Blood, Skin_Index, Snow_Board_Index, Status_Code, Tmp_Data4, 活动类型,
     挑战选手_ID, 参赛NPC, 挑战分数, 游戏难度, 帽子 = 130, Ship_ID = 130, 背包, Var_End = 149,
     Count = 150)  // also used as a slot; its value is 1 during a run

ENUM(G_GameStatus, Menu, Running, Pause, Die)

ENUM(GameChannel, NORMAL = 0, 默认 = 0, QIHOO = 1, 奇虎360 = 1, TENCENT = 2, 腾讯 = 2, TENCENT_SPECIAL = 3,
     腾讯专版 = 3, BAIDU = 4, 百度 = 4, CM = 5, 移动 = 5, CT = 6, CMMM = 7, 移动MM = 7, CU = 9, 联通 = 9, CX = 10,
     电信 = 10, BaiDu_Special = 11, 悠悠村, PPS, 纯净包, 安智包, 陌陌包, 乐视, 联想, MI)

// Kinds of pickups. Each value is the number of the data slot to which the collected amount is added.
ENUM(PickUpType, 金币 = 39, 钻石 = 40, 积分 = 36, 碎片 = 44, 卡片 = 52, 宝箱 = 53, 抽奖券 = 57)

}  // namespace game
