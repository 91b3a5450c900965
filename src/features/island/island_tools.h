#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "config/rows/loot_rows.h"
#include "core/app/dm_data_id.h"
#include "engine/base/math.h"
#include "ui/windows/window_param.h"

class CountdownLabel;
class MapObject;
class MSUICtrl;
class Picture;
class Skeleton;
class UIBase;
struct TimeFormData;
enum class MountainsShopTag : int;
enum class TutorialSection : int;

namespace google::protobuf {
class Message;
template <class Key, class Value>
class Map;
}  // namespace google::protobuf

namespace GameProto {
class Coord_data;
class Davidiv_reward_item;
}  // namespace GameProto

/// Functions that several parts of the island share.
namespace island {

// --- the server; nothing is sent unless the island is being played
bool IsPlayed();
GameProto::Coord_data CoordOf(const MapObject& object);
void WriteStore(const MapObject& object, google::protobuf::Map<std::uint32_t, std::uint32_t>& stock);
/// Reports a change through the island's journal, which delivers each report once and in the right order, even if the
/// connection is lost. Changes that cost gems are reported in the same way. The tag names the action in the log.
void Report(int cmd, const google::protobuf::Message& message, std::string_view tag);

// --- the board
/// Places a new object on the free cell nearest to `from`, a building in its finished state. Returns null if there is
/// no room.
MapObject* PutOut(Vec3 from, int id);
/// Places as many of the articles as find room, and removes them from the list.
std::vector<MapObject*> PutOutAll(const MapObject& source, std::vector<Article>& articles);
/// Removes the object from the board, and replaces it by the object that its row names as `destroyOutput`.
void ReplaceByRemains(MapObject& object);
void SayBoardIsFull();
void LookAt(Vec3 place);

// --- gains
MSUICtrl* Screen();  ///< null while the island's screen is closed
/// Lets icons of glory or spirit stones fly to the screen. Other currencies have no icons.
void FlyGain(const MapObject& source, DMDataID currency, int count);
void Gain(const MapObject& source, int currency, int count);  ///< grants the currency, and lets its icons fly
/// Grants pairs of currency and count, multiplied by `times`. Returns them in the form that reports use.
std::vector<GameProto::Davidiv_reward_item> GainPairs(const MapObject& source, const std::vector<int>& pairs,
                                                      int times);

// --- windows and guides
void ShowShop(MountainsShopTag tab);
std::shared_ptr<Picture> Sprite(std::string_view name);  ///< one of the island's own pictures
void CountDown(CountdownLabel& label, const TimeFormData& time);
float LengthOf(const Skeleton& figure, std::string_view animation);  ///< seconds
void CompleteGuide(TutorialSection section);                         ///< does nothing if the guide is already complete
bool AreOrdersOpen();
/// Returns true once for each player. The arguments are the functions of `PlayerProfile` that load and save the flag.
bool IsFirstTime(bool (*load)(), void (*save)(bool));

}  // namespace island
