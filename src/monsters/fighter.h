#pragma once

/// Attacks, is hit and dies.
class Fighter {};
