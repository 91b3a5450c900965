#pragma once

/// True on the home map and in chapters. On other maps the player gains no experience.
bool IsExperienceEarned();
