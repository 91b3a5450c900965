#pragma once

/// Tips, sights and entrances.
class BoardTips {};
