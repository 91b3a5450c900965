#pragma once

/// Another player's map during a raid.
class BoardPlunder {};
