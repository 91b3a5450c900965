#include "server/frame/feature_saves.h"

#include "engine/base/log.h"

namespace Server {

google::protobuf::Message& FeatureSaves::Open(const google::protobuf::Message& prototype) {
    const std::string name = prototype.GetTypeName();
    auto& message = open[name];
    if (message) return *message;
    message.reset(prototype.New());
    if (!message->ParseFromString(stored[name])) {
        LogError("damaged save: " + name);
        message->Clear();
    }
    return *message;
}

void FeatureSaves::Store() {
    for (const auto& [name, message] : open) stored[name] = message->SerializeAsString();
}

}  // namespace Server
