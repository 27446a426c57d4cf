#!/usr/bin/env python3
"""Writes content/server.json, the settings of the server, from hand_written.json and the economy tables.

    ./make.py
"""
import collections
import csv
import datetime
import json
import os

HERE = os.path.dirname(os.path.abspath(__file__))


def read(*path):
    with open(os.path.join(*path), encoding="utf-8") as file:
        return json.load(file)


def line(value):
    return json.dumps(value, ensure_ascii=False)


def block(value):
    """Formats a member of the document, with each of its own members on one line."""
    if isinstance(value, list):
        return "[\n  %s\n ]" % ",\n  ".join(map(line, value))
    return "{\n  %s\n }" % ",\n  ".join("%s: %s" % (line(name), line(member)) for name, member in value.items())


SUCCESSORS = {"7": ["3"]}  # a fallen warg rider continues as an orc


def cup_waves():
    """For each map of the cup: its waves as [seconds until the last enemy has come, {enemy: number}], and which waves
    repeat. The server uses them to reject impossible results."""
    maps, folder = [], os.path.join(HERE, "..", "..", "content", "tables", "MapDataLoader", "tournamentMaps")
    while os.path.exists(os.path.join(folder, "%d.csv" % len(maps))):
        gates, enemies = collections.defaultdict(collections.Counter), collections.defaultdict(collections.Counter)
        repeated = []
        with open(os.path.join(folder, "%d.csv" % len(maps)), encoding="utf-8") as file:
            for row in csv.DictReader(file):
                if row["loop"]:
                    repeated.append(int(row["loop"]))
                    continue
                gates[int(row["wave"])][row["gate"]] += float(row["time"])
                enemies[int(row["wave"])].update([row["enemy_id"]] + SUCCESSORS.get(row["enemy_id"], []))
        waves = [[round(max(gates[wave].values()), 2), enemies[wave]] for wave in sorted(gates)]
        period = range(repeated[0], len(waves))
        assert repeated == [wave for _ in range(len(repeated) // len(period)) for wave in period]
        maps.append({"again": repeated[0], "all": len(waves) + len(repeated), "waves": waves})
    return maps


economy = os.path.join(HERE, "..", "tables", "economy")
generated, settings = read(economy, "server.json"), read(HERE, "hand_written.json")
settings.update({name: generated[name] for name in ["config", "remote", "cup"]}, calendar=read(economy, "calendar.json"),
                cupWaves=cup_waves())
assert len(settings["people"]["scores"]) == len(settings["cup"]["1"]["3"]), "people need scores for each rank of the cup"
for gift in settings["giftCodes"]:
    gift["until"] = int(datetime.datetime.fromisoformat(gift["until"] + "T00:00+00:00").timestamp())
with open(os.path.join(HERE, "..", "..", "content", "server.json"), "w", encoding="utf-8") as file:
    file.write("{\n %s\n}\n" % ",\n ".join("%s: %s" % (line(name), block(value)) for name, value in settings.items()))
