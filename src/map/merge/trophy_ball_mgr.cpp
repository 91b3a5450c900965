#include "protocol/messages.h"

#include "map/merge/trophy_ball_mgr.h"

MapObject* TrophyBallMgr::AddTrophyBall(Vec3, std::vector<int>&) {
    return nullptr;
}
MapObject* TrophyBallMgr::AddTrophyBallEntity(Vec3, const std::shared_ptr<MapObjectGameData>&) {
    return nullptr;
}
GameProto::Map_object_data TrophyBallMgr::GetMapObjectServerFloatingData(const std::vector<int>& rewardList) {
    GameProto::Map_object_data ball;
    for (const int id : rewardList) ball.add_include_objects()->set_id(static_cast<std::uint32_t>(id));
    return ball;
}

std::vector<std::shared_ptr<MapObjectGameData>>& TrophyBallMgr::BaseCampTrophyBallList() {
    static auto* balls = new std::vector<std::shared_ptr<MapObjectGameData>>;
    return *balls;
}
std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>& TrophyBallMgr::ChapterEmptyBallDic() {
    static auto* balls = new std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>;
    return *balls;
}
std::map<int, std::vector<Vec3>>& TrophyBallMgr::BallPos() {
    static auto* places = new std::map<int, std::vector<Vec3>>;
    return *places;
}
void TrophyBallMgr::RecordBallPos() {}
