#pragma once

/// Ends when its time is up.
class TimedLife {};
