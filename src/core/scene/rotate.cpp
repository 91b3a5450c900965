/*
 * Turns an object about its y axis by adding to the angles that it had at its first step.
 */
#include "core/scene/rotate.h"

#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"

template class RegisterClass<Rotate>;
template class RegisterClass<ceshitrigger>;

void Rotate::FirstStep() {
    angle = Object().LocalAngles();
}

void Rotate::Step(float seconds) {
    // Scaling by the step's length keeps the speed independent of the frame rate: 0.02 seconds add
    // 2 degrees.
    angle.y += 100 * seconds;
    Object().SetLocalAngles(angle);
    Debug::Log(RandomInt(-99, 100));
}
