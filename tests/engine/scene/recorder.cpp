#include "engine/scene/recorder.h"

#include "engine/scene/register.h"

static const RegisterClass<Recorder> recorder;
static const RegisterClass<EarlyRecorder> earlyRecorder;
