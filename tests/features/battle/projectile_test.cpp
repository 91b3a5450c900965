/*
 * Fires bullets of several table rows from one creature at another in a running game, and follows
 * them from the start to the hit. The victim is moved after the shot, so a bullet that flew to the
 * old place would be noticed by its direction. A bullet counts as finished when its data is gone,
 * and then the victim's hit points tell how often it was hurt.
 */
#include <gmock/gmock.h>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "game/game.h"
#include "map/battle/bullet_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"

namespace {

class Projectile : public VeteranGame {};

TEST_F(Projectile, EachShapeFollowsItsVictimAndHitsOnce) {
    struct Shape {
        int row;
        Vec2 nose;          ///< direction in which the unrotated picture points; 0 if the picture never turns
        double notEarlier;  ///< shortest time until the hit, in seconds
    };
    constexpr Shape kShapes[] = {{1, {-1, 0}, 0}, {2, {}, 0}, {5, {0, -1}, 0.8}, {6, {}, 0.7}};
    MapObject& shooter = *MonsterMgr::AllMapMonsterList().at(0);
    MapObject& victim = *MonsterMgr::AllMapMonsterList().at(1);
    // Creatures that moved or fought on their own would disturb the measured direction and hit
    // points.
    for (MapObject* creature : MonsterMgr::AllMapMonsterList()) creature->SwitchStatus(StatusName::FreezeStatus);

    for (const Shape& shape : kShapes) {
        // One way leads to the right and one to the left, so a picture that is turned correctly
        // for one side alone fails.
        for (const Vec2 way : {Vec2{2.5f, 1.5f}, Vec2{-2.5f, 1.5f}}) {
            SCOPED_TRACE(Format("row {0} towards {1}", shape.row, way.x));
            // Filled up for each shot, so that a second hit by the same bullet shows as a lower
            // value at the end.
            victim.SetCurrentHP(100);
            victim.Object().SetPosition(shooter.Object().Position() + way);
            const auto row = TableDataMgr::GetSingleBulletInfoData(shape.row);
            BulletBase& bullet = BulletMgr::GetOneBullet(*row);
            bullet.SetBulletData(BulletData(shooter, victim, row));
            const double start = FrameClock::Time();
            victim.Object().SetPosition(victim.Object().Position() + Vec2{0.5f, 0});
            Frame();

            const Affine& placement = bullet.Object().Placement();
            if (shape.nose == Vec2()) {
                EXPECT_EQ(placement.ApplyDirection({1, 0}), Vec2(1, 0));
            } else {
                const Vec2 toVictim = (victim.HitPosition() - bullet.Object().Position()).XY();
                // This is the cosine of the angle between the picture's nose and the way to the
                // victim. A tolerance of 0.01 allows about 8 degrees.
                EXPECT_NEAR(Dot(placement.ApplyDirection(shape.nose), toVictim) / Length(toVictim), 1, 0.01);
            }
            WaitFor("the hit", [&] { return !bullet.Data(); }, 3);
            // the measured time may be a little shorter, because the length of a frame is rounded to a float
            EXPECT_GE(FrameClock::Time() - start, shape.notEarlier - 0.001);
            EXPECT_EQ(victim.CurrentHP(), 100 - shooter.BaseDamage());
        }
    }
}

}  // namespace
