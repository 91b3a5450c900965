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
        // `Store` replaces the record, but a later version of the server may be able to read it.
        std::string kept = name + ".damaged";
        for (int i = 2; stored.contains(kept); ++i) kept = name + ".damaged" + std::to_string(i);
        stored[kept] = stored[name];
    }
    return *message;
}

void FeatureSaves::Store() {
    for (const auto& [name, message] : open) stored[name] = message->SerializeAsString();
}

}  // namespace Server
