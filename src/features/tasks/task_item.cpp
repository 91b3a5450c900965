#include "features/tasks/task_item.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/widgets/qel_slider.h"

static const RegisterClass<TaskItem> registration;
