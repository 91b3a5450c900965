#pragma once

/// Plays the lines "solve ..." of scripts/maps/CHAPTER.txt by touches until the chapter is won. Throws if a step cannot
/// be played, or if the chapter is not won after the last step.
///
/// THING is a cell "X,Y" or the id of an object. An id stands for the oldest such object that the player can use and
/// that no earlier "bring" has moved.
///
///     drag THING X,Y      also "bring", and "fetch", which takes the newest object instead of the oldest
///     tap THING
///     send THING          taps twice, so that a creature goes there; for a cell, waits until the cell is free
///     cured X,Y           waits until the cell is cured
///     wait SECONDS
void PlaySolution(int chapter);
