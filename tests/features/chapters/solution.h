#pragma once

/// Plays the lines "solve ..." of scripts/maps/CHAPTER.txt by touches until the chapter is won. Throws if a step cannot
/// be played, or if the chapter is not won after the last step.
///
/// THING is a cell "X,Y" or the id of an object. An id stands for the oldest such object that the player can use.
///
///     drag THING X,Y      drags the object to the cell
///     fetch THING X,Y     the same, but an id stands for the newest object
///     bring THING X,Y     the same as "drag", but later ids no longer stand for this object
///     tap THING
///     send THING          taps twice, so that a creature goes there; for a cell, waits until the cell is free
///     cured X,Y           waits until the cell is cured
///     wait SECONDS
void PlaySolution(int chapter);
