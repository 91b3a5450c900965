#pragma once

/// Experience is earned at home and in chapters; on the other maps nothing gives any.
bool IsExperienceEarned();
