#pragma once

#include <boost/describe/enum.hpp>
#include <map>
#include <string>

/// How a payment in the pretend store ends. `Ask` lets the player decide; `Hang` never answers.
enum class PretendPayment : int { Ask, Succeed, Cancel, Fail, Hang };
BOOST_DESCRIBE_ENUM(PretendPayment, Ask, Succeed, Cancel, Fail, Hang)

/// The store on desktop computers, which charges nothing. It saves the receipt of each paid order (ticket) until the
/// goods have arrived. Only the local server accepts these receipts.
class PretendStore {
public:
    static void ReportUnfinished();
    static void Purchase(const std::string& ticket, const std::string& detailJson, PretendPayment outcome);
    static void Continue(const std::string& ticket);
    static void Delete(const std::string& ticket);
    static void Clear() { Save({}); }

private:
    using Receipts = std::map<std::string, std::string>;  ///< by ticket

    static void Pay(const std::string& ticket, const std::string& receipt);
    static void AskThePlayer(const std::string& ticket, const std::string& receipt, const std::string& question);
    static std::string File();
    static Receipts Load();
    static void Save(const Receipts& receipts);
};
