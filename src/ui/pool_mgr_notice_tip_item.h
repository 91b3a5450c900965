#pragma once

class Reply;

/// Lines with news for all players that run across the screen.
class PoolMgr_NoticeTipItem {
public:
    static void GetOneNoticeMsgCallBack(int msgID, const Reply& response, bool isSucceed);
};
