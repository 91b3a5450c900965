/*
 * Registers `TaskItem` as a component class by constructing a static object at program start.
 */
#include "map/panels/task_item.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/qel_slider.h"

static const RegisterClass<TaskItem> registration;
