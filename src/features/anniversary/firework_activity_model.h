#pragma once

/// The firework lottery.
class FireworkActivityModel {
public:
    static int FireworkIcon();  ///< tickets held
    static void SetFireworkIcon(int count);
};
