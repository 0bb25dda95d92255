"""Ends with 0 when a request's signature is right: judge_signature.py METHOD URL AUTHORIZATION FORM CONSUMER_SECRET TOKEN_SECRET"""
import sys
from urllib.parse import urlparse

from oauthlib.common import Request
from oauthlib.oauth1.rfc5849 import signature

method, url, authorization, form, consumer_secret, token_secret = sys.argv[1:]
sent = signature.collect_parameters(urlparse(url).query, form, {"Authorization": authorization}, exclude_oauth_signature=False)
request = Request(url, method)
request.signature = dict(sent)["oauth_signature"]
request.params = [pair for pair in sent if pair[0] != "oauth_signature"]
sys.exit(0 if signature.verify_hmac_sha1(request, consumer_secret, token_secret) else 3)
