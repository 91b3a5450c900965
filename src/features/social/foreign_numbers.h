#pragma once

/// A level or a score of another player, as an `int` that is not negative.
int TameCount(unsigned count);
/// At most the highest level that has a picture.
int TameVipLevel(unsigned level);
