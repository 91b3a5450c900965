#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "config/dm_data_id.h"
#include "config/rows/loot_rows.h"
#include "engine/base/math.h"
#include "ui/windows/window_param.h"

class CountdownLabel;
class Drawable;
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

// --- the server
bool IsPlayed();
GameProto::Coord_data CoordOf(const MapObject& object);
void WriteStore(const MapObject& object, google::protobuf::Map<std::uint32_t, std::uint32_t>& stock);
/// Reports a change of the island to the server. Does nothing while the player is not on the island. Each report
/// arrives once and in order, even if the connection is lost, so it is safe to report changes that cost gems. `tag`
/// names the action in the log.
void Report(int cmd, const google::protobuf::Message& message, std::string_view tag);

// --- the board
/// Places a new object on the free cell nearest to `from`. Buildings are placed in their finished state. Returns null
/// if there is no room, or if the object is unknown or does not stand on cells.
MapObject* PutOut(Vec3 from, int id);
/// Places as many of the articles as there is room for, and removes these from the list.
std::vector<MapObject*> PutOutAll(const MapObject& source, std::vector<Article>& articles);
/// Removes the object from the board. If its row has a `GreenHillData::destroyOutput`, puts that object in its place.
void ReplaceByRemains(MapObject& object);
void SayBoardIsFull();
void LookAt(Vec3 place);
/// Adds these percentages to the picture's saturation and lightness.
void ShiftColors(Drawable& part, float saturation, float lightness);

// --- gains
MSUICtrl* Screen();  ///< null while the island's screen is closed
/// Shows icons that fly from `source` to the currency's counter on the screen. Does nothing for currencies other than
/// `MSExp` and `Lingshi`.
void FlyGain(const MapObject& source, DMDataID currency, int count);
void Gain(const MapObject& source, int currency, int count);  ///< grants the currency and shows its flying icons
/// Grants the currencies in `pairs` (id, count, id, count, ...), with each count multiplied by `times`. Returns them
/// for the report.
std::vector<GameProto::Davidiv_reward_item> GainPairs(const MapObject& source, const std::vector<int>& pairs,
                                                      int times);

// --- windows and guides
void ShowShop(MountainsShopTag tab);
std::shared_ptr<Picture> Sprite(std::string_view name);  ///< a picture from the island's atlas
void CountDown(CountdownLabel& label, const TimeFormData& time);
float LengthOf(const Skeleton& figure, std::string_view animation);  ///< seconds
void CompleteGuide(TutorialSection section);                         ///< does nothing if the guide is already complete
bool AreOrdersOpen();
/// Returns true only the first time for each player. `load` and `save` are the functions of `PlayerProfile` for the
/// flag that remembers this.
bool IsFirstTime(bool (*load)(), void (*save)(bool));

}  // namespace island
