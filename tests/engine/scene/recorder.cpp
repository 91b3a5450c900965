/*
 * Registers both recorder classes, which Add requires of a component class.
 */
#include "engine/scene/recorder.h"

#include "engine/scene/register.h"

template class RegisterClass<Recorder>;
template class RegisterClass<EarlyRecorder>;
