#pragma once

/// Another player's level, at most the highest that has a picture.
int TameVipLevel(unsigned level);
