#!/usr/bin/env python3
"""Writes content/server.json, all that the server goes by, from what is written by hand here and what the economy holds.

    ./make.py
"""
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
    """A member of the document, with one line for each of its own."""
    if isinstance(value, list):
        return "[\n  %s\n ]" % ",\n  ".join(map(line, value))
    return "{\n  %s\n }" % ",\n  ".join("%s: %s" % (line(name), line(member)) for name, member in value.items())


economy = os.path.join(HERE, "..", "tables", "economy")
generated, settings = read(economy, "server.json"), read(HERE, "hand_written.json")
settings.update({name: generated[name] for name in ["config", "remote", "cup"]}, calendar=read(economy, "calendar.json"))
for gift in settings["giftCodes"]:
    gift["until"] = int(datetime.datetime.fromisoformat(gift["until"] + "T00:00+00:00").timestamp())
with open(os.path.join(HERE, "..", "..", "content", "server.json"), "w", encoding="utf-8") as file:
    file.write("{\n %s\n}\n" % ",\n ".join("%s: %s" % (line(name), block(value)) for name, value in settings.items()))
