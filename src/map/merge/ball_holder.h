#pragma once

/// A trophy ball: holds what found no room.
class BallHolder {};
