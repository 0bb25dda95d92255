#pragma once
#include "http/order.hpp"
#include "town/frame/hall.hpp"

/// Answers a call of the client as JSON: who it is, what the town says, and the header round that.
class Envelopes {
public:
    /// `files`: the folder with what is downloaded from here.
    Envelopes(town::Hall&, const std::string& files);

    /// `proof`: the id and password once more, encrypted, as the address has them. Whatever goes wrong is told in the
    /// header, and has changed nothing.
    std::string answer(const std::string& path, town::Call, const std::string& proof, const Order&);

    /// Whose proof this is, or -1. It needs a visit.
    int playerOf(const std::string& proof);
    /// The paths of the endpoints that no area answers, a line each.
    std::string unanswered() const;
    /// "PATH WAY" for each way of spoiling that finds something in an endpoint's result, a line each.
    static std::string spoilable();

private:
    std::string visit(const std::string& path, town::Call&, const std::string& proof, const Order&);
    std::string versionFor(const town::Call&) const;

    town::Hall& _hall;
    std::vector<std::string> _versions; ///< of the local databases: what is downloaded, what ships with the client
};
