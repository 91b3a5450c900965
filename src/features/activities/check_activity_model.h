#pragma once

/// The daily check-in.
class CheckActivityModel {
public:
    static void Requset_CheckActivityData();

    static bool IsNovice();
    static bool JudgeCanReceiveNoviceWelfare();
};
