#include "net/net_mgr.h"

void NetMgr::CacheSend(int, const google::protobuf::Message&, MapMode) {}
