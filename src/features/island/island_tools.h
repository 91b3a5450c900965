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

/// What the parts of the island do alike.
namespace island {

// --- the server; off the island nothing is sent
bool IsPlayed();
GameProto::Coord_data CoordOf(const MapObject& object);
void WriteStore(const MapObject& object, google::protobuf::Map<std::uint32_t, std::uint32_t>& stock);
/// Tells the server through the island's journal, also what gems have paid for: so it is booked once, and in the order
/// in which it was done, whatever becomes of the line. The tag names the action in the log.
void Report(int cmd, const google::protobuf::Message& message, std::string_view tag);

// --- the board
/// One new object on the free cell nearest to a place; a building comes out built. Null if there is no room.
MapObject* PutOut(Vec3 from, int id);
/// As many of the articles as find room. They are taken off the list.
std::vector<MapObject*> PutOutAll(const MapObject& source, std::vector<Article>& articles);
/// The object leaves the board, and what its row names takes its cell.
void ReplaceByRemains(MapObject& object);
void SayBoardIsFull();
void LookAt(Vec3 place);

// --- gains
MSUICtrl* Screen();  ///< null while it is not open
/// Icons of glory or spirit stones fly to the screen; other currencies have none.
void FlyGain(const MapObject& source, DMDataID currency, int count);
void Gain(const MapObject& source, int currency, int count);  ///< grants it, too
/// Grants pairs of currency and count so many times, and gives them as the server wants to hear of them.
std::vector<GameProto::Davidiv_reward_item> GainPairs(const MapObject& source, const std::vector<int>& pairs,
                                                      int times);

// --- windows and guides
void ShowShop(MountainsShopTag tab);
std::shared_ptr<Picture> Sprite(std::string_view name);  ///< of the island's own pictures
void CountDown(CountdownLabel& label, const TimeFormData& time);
float LengthOf(const Skeleton& figure, std::string_view animation);  ///< seconds
void CompleteGuide(TutorialSection section);                         ///< unless it is complete
bool AreOrdersOpen();
/// True once for each player; takes the two operations of a flag in `PlayerProfile`.
bool IsFirstTime(bool (*load)(), void (*save)(bool));

}  // namespace island
