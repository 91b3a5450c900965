/*
 * Does nothing with the reply, whether the request succeeded or not.
 */
#include "ui/pool_mgr_notice_tip_item.h"

void PoolMgr_NoticeTipItem::GetOneNoticeMsgCallBack(int, const Reply&, bool) {}
