#pragma once

/// The daily check-in.
class CheckActivityModel {
public:
    static bool IsNovice();
    static bool JudgeCanReceiveNoviceWelfare();
};
